import { useId, useState } from 'react';
import { FlatList, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { colors, spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { STATUS } from '../../platform/liveRegions';
import { optionListRole } from '../../platform/optionListRole';
import { Overlay } from '../dialogs/Overlay';
import { Icon } from '../icons';
import { styles } from '../styles/styles';
import { Touchable } from '../Touchable';

export interface PickerOption {
  label: string;
  value: string;
}

const LOOKS = {
  light: {
    label: styles['picker-label'],
    field: styles['picker-button'],
    value: styles['picker-text'],
    placeholder: styles['picker-text-placeholder'],
    arrow: colors.text.arrow,
    sheet: null,
    header: null,
    title: null,
    row: null,
    text: null,
    selectedRow: styles['picker-option-item-selected'],
    selectedText: styles['picker-option-text-selected'],
  },
  dark: {
    label: styles['picker-label-dark'],
    field: styles['picker-button-dark'],
    value: styles['picker-text-dark'],
    placeholder: styles['picker-text-placeholder-dark'],
    arrow: colors.text.tertiary,
    sheet: styles['picker-modal-content-dark'],
    header: styles['picker-modal-header-dark'],
    title: styles['picker-modal-title-dark'],
    row: styles['picker-option-item-dark'],
    text: styles['picker-option-text-dark'],
    selectedRow: styles['picker-option-item-selected-dark'],
    selectedText: styles['picker-option-text-selected-dark'],
  },
};

interface PickerProps {
  label?: string;
  placeholder?: string;
  value?: string;
  options: readonly PickerOption[];
  onValueChange: (value: string) => void;
  error?: string;
  containerStyle?: StyleProp<ViewStyle>;
  disabled?: boolean;
  variant?: keyof typeof LOOKS;
}

/** A select field, which opens a list of options. */
export function Picker({
  label = '',
  placeholder,
  value = '',
  options,
  onValueChange,
  error = '',
  containerStyle,
  disabled = false,
  variant = 'light',
}: PickerProps) {
  const { t } = useTranslation();
  const [listOpen, setListOpen] = useState(false);
  const listId = useId();

  const toneStyles = LOOKS[variant];
  const chosen = options.find((option) => option.value === value);
  const shownText = chosen?.label ?? placeholder ?? t('common.selectAnOption');
  const title = label === '' ? t('common.selectAnOption') : label;
  const close = () => setListOpen(false);

  return (
    <View style={[styles['picker-container'], containerStyle]}>
      {label !== '' && <Text style={toneStyles.label}>{label}</Text>}
      <Touchable
        style={[toneStyles.field, error !== '' && styles['picker-button-error']]}
        onPress={() => setListOpen(true)}
        disabled={disabled}
        role="combobox"
        aria-expanded={listOpen}
        aria-controls={listId}
        aria-label={label === '' ? shownText : `${label}, ${shownText}`}
      >
        <Text style={value === '' ? toneStyles.placeholder : toneStyles.value} numberOfLines={1}>
          {shownText}
        </Text>
        <Icon name="chevron-down" size={24} color={toneStyles.arrow} style={look.arrow} />
      </Touchable>
      {error !== '' && (
        <Text style={[styles['error-text'], look.error]} {...STATUS}>
          {error}
        </Text>
      )}

      <Overlay visible={listOpen} transparent aria-label={title} onRequestClose={close}>
        <View style={styles['picker-modal-overlay']}>
          <View style={[styles['picker-modal-content'], toneStyles.sheet]}>
            <View style={[styles['picker-modal-header'], toneStyles.header]}>
              <Text style={[styles['picker-modal-title'], toneStyles.title]} role="heading">
                {title}
              </Text>
            </View>
            <FlatList
              id={listId}
              role={optionListRole}
              aria-label={title}
              data={options}
              // Rows can end exactly at the list's lower edge, and then only the scroll bar shows that
              // there are more.
              persistentScrollbar
              keyExtractor={(option) => option.value}
              renderItem={({ item }) => (
                <Option
                  label={item.label}
                  selected={item.value === value}
                  toneStyles={toneStyles}
                  onPress={() => {
                    onValueChange(item.value);
                    close();
                  }}
                />
              )}
            />
          </View>
          {/* Rendered after the list, so that the list gets the focus first. */}
          <Touchable
            style={look.backdrop}
            pressedOpacity={1}
            onPress={close}
            aria-label={t('common.close')}
          />
        </View>
      </Overlay>
    </View>
  );
}

interface OptionProps {
  label: string;
  selected: boolean;
  toneStyles: (typeof LOOKS)[keyof typeof LOOKS];
  onPress: () => void;
}

function Option({ label, selected, toneStyles, onPress }: OptionProps) {
  return (
    <Touchable
      style={[styles['picker-option-item'], toneStyles.row, selected && toneStyles.selectedRow]}
      onPress={onPress}
      role="option"
      aria-selected={selected}
    >
      <Text
        style={[styles['picker-option-text'], toneStyles.text, selected && toneStyles.selectedText]}
      >
        {label}
      </Text>
    </Touchable>
  );
}

const look = StyleSheet.create({
  arrow: { marginLeft: spacing.sm },
  error: { marginTop: spacing.xs, textAlign: 'left' },
  backdrop: { ...StyleSheet.absoluteFill, zIndex: -1 },
});
