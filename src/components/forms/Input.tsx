import { useRef, useState, type ComponentRef, type ReactNode } from 'react';
import {
  StyleSheet,
  Text,
  TextInput,
  View,
  type StyleProp,
  type TextInputProps,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { colors, componentTokens } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { focusField } from '../../platform/keyboard';
import { STATUS } from '../../platform/liveRegions';
import { Icon } from '../icons';
import { styles } from '../styles/styles';
import { Touchable } from '../Touchable';

/** Translucent, so that selected text stays readable on dark and light fields. */
const SELECTION = 'rgba(33, 150, 243, 0.4)';

const LOOKS = {
  light: {
    field: styles['input-field'],
    text: styles['input-text-normal-light'],
    borderlessText: styles['input-text-light'],
    ink: colors.text.dark,
    cursor: colors.text.dark,
    hint: colors.text.secondary,
    helper: colors.text.secondary,
    readOnly: { color: '#999999', backgroundColor: '#F9F9F9' },
  },
  dark: {
    field: styles['input-field-dark'],
    text: styles['input-text-normal'],
    borderlessText: styles['input-text'],
    ink: colors.text.primary,
    cursor: colors.text.inverse,
    hint: colors.text.tertiary,
    helper: colors.text.primary,
    readOnly: { color: '#CCCCCC', backgroundColor: 'rgba(255, 255, 255, 0.05)' },
  },
};

interface InputProps extends Omit<TextInputProps, 'style'> {
  label?: string;
  error?: string;
  /** Shown under the field while there is no error. */
  helperText?: string;
  variant?: keyof typeof LOOKS;
  showFloatingLabel?: boolean;
  /** Masks the text and adds an eye that shows it. */
  isPassword?: boolean;
  rightIcon?: ReactNode;
  noBorder?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  inputStyle?: StyleProp<TextStyle>;
  labelStyle?: StyleProp<TextStyle>;
}

export function Input({
  label = '',
  error = '',
  helperText = '',
  variant = 'light',
  showFloatingLabel = false,
  isPassword = false,
  rightIcon,
  noBorder = false,
  value,
  secureTextEntry,
  editable = true,
  onFocus,
  onBlur,
  containerStyle,
  inputStyle,
  labelStyle,
  ...fieldProps
}: InputProps) {
  const { t } = useTranslation();
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  const [focused, setFocused] = useState(false);
  const [passwordVisible, setPasswordVisible] = useState(false);

  const toneStyles = LOOKS[variant];
  const failed = error !== '';
  const hasBorder = !noBorder;
  const labelFloats = showFloatingLabel && (focused || (value ?? '') !== '');
  /** The dark variant shows focus and errors by a ring around the field, not by its border. */
  const glowing = variant === 'dark' && hasBorder && (focused || failed);

  return (
    <View style={[styles['input-container'], noBorder && look.flat, containerStyle]}>
      {label !== '' && !showFloatingLabel && (
        <Text
          style={[
            styles['input-label-external'],
            { color: toneStyles.ink },
            noBorder && look.flat,
            labelStyle,
          ]}
          // Pressing the label focuses the field, because a borderless field is too low to hit
          // easily.
          onPress={() => focusField(field.current)}
        >
          {label}
        </Text>
      )}

      <View
        style={[
          styles['input-glow-wrapper'],
          glowing && styles['input-glow-wrapper-focused'],
          failed && hasBorder && styles['input-glow-wrapper-error'],
        ]}
      >
        <TextInput
          ref={field}
          aria-label={label === '' ? undefined : label}
          {...fieldProps}
          value={value}
          editable={editable}
          secureTextEntry={isPassword ? !passwordVisible : secureTextEntry}
          onFocus={(event) => {
            setFocused(true);
            onFocus?.(event);
          }}
          onBlur={(event) => {
            setFocused(false);
            onBlur?.(event);
          }}
          placeholderTextColor={toneStyles.hint}
          cursorColor={toneStyles.cursor}
          selectionColor={SELECTION}
          selectionHandleColor={toneStyles.cursor}
          underlineColorAndroid="transparent"
          style={[
            toneStyles.field,
            focused && styles['input-field-focused'],
            failed && styles['input-field-error'],
            glowing && look.ringed,
            noBorder ? toneStyles.borderlessText : toneStyles.text,
            look.field,
            labelFloats && look.belowLabel,
            !editable && [look.readOnly, toneStyles.readOnly],
            noBorder && look.borderless,
            (isPassword || rightIcon !== undefined) && look.besideIcon,
            inputStyle,
          ]}
        />
        {labelFloats && label !== '' && (
          <Text
            style={[styles['input-label-floating'], { color: toneStyles.cursor }, labelStyle]}
            // Larger text wouldn't fit above the value. It is hidden from screen readers, because
            // the field itself has the label.
            maxFontSizeMultiplier={1.2}
            aria-hidden
          >
            {label}
          </Text>
        )}
        {isPassword && (
          <Touchable
            style={look.eye}
            onPress={() => setPasswordVisible((visible) => !visible)}
            role="switch"
            aria-checked={passwordVisible}
            aria-label={t('common.showPassword')}
          >
            <Icon
              name={passwordVisible ? 'eye-outline' : 'eye-off-outline'}
              size={22}
              color={toneStyles.ink}
            />
          </Touchable>
        )}
        {rightIcon !== undefined && !isPassword && (
          <View style={[look.rightIcon, noBorder && look.atTheEdge]}>{rightIcon}</View>
        )}
      </View>

      {(failed || helperText !== '') && (
        <Text style={[styles['error-text'], !failed && { color: toneStyles.helper }]} {...STATUS}>
          {failed ? error : helperText}
        </Text>
      )}
    </View>
  );
}

const look = StyleSheet.create({
  flat: { marginVertical: 0, marginBottom: 0 },
  // The border and the ring show the focus, so the browser's own outline is switched off.
  field: { paddingBottom: 2, outlineStyle: 'solid', outlineWidth: 0 },
  ringed: { borderColor: 'transparent' },
  belowLabel: { paddingTop: 20, lineHeight: 20 },
  besideIcon: { paddingRight: 50 },
  readOnly: { pointerEvents: 'none' },
  borderless: {
    minHeight: 0,
    paddingVertical: 0,
    paddingTop: 0,
    paddingBottom: 0,
    paddingHorizontal: 0,
    paddingRight: 0,
    borderWidth: 0,
  },
  // The touch area is 44 wide and high; the icon inside it lines up with the field's padding.
  eye: {
    position: 'absolute',
    top: '50%',
    right: componentTokens.input.paddingHorizontal - 11,
    width: 44,
    height: 44,
    marginTop: -22,
    alignItems: 'center',
    justifyContent: 'center',
  },
  rightIcon: { position: 'absolute', top: '50%', right: 8, marginTop: -12 },
  atTheEdge: { right: 0 },
});
