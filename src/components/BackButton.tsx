import { useNavigation } from '@react-navigation/native';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { borderRadius, colors } from '../config/theme';
import { useTranslation } from '../i18n/i18n';
import { Icon } from './icons';
import { Touchable } from './Touchable';

interface BackButtonProps {
  /** Without it, the button goes back one screen. */
  onPress?: () => void;
  color?: string;
  size?: number;
  /** False keeps the button in the layout flow, for use in a row. */
  absolute?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function BackButton({
  onPress,
  color = colors.text.inverse,
  size = 20,
  absolute = true,
  style,
}: BackButtonProps) {
  const { t } = useTranslation();
  const navigation = useNavigation();

  return (
    <Touchable
      style={[look.button, absolute && look.floating, style]}
      hitSlop={10}
      onPress={onPress ?? (() => navigation.goBack())}
      aria-label={t('common.back')}
    >
      <Icon name="chevron-back" size={size} color={color} />
    </Touchable>
  );
}

const look = StyleSheet.create({
  button: {
    zIndex: 10,
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: borderRadius.lg,
    backgroundColor: colors.backdrop[60],
    elevation: 8,
  },
  floating: { position: 'absolute', top: 10, left: 20 },
});
