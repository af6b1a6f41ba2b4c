import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { Touchable } from '../Touchable';

interface CancelTransferButtonProps {
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

export function CancelTransferButton({ onPress, style }: CancelTransferButtonProps) {
  const { t } = useTranslation();
  return (
    <Touchable style={[look.button, style]} hitSlop={8} onPress={onPress}>
      <Text style={look.label} numberOfLines={1}>
        {t('wallet.cancelTransfer')}
      </Text>
    </Touchable>
  );
}

const look = StyleSheet.create({
  button: {
    width: '40%',
    minHeight: 32,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderWidth: 1,
    borderColor: colors.status.alert,
    borderRadius: 99,
  },
  label: { ...font('semibold', 10), color: colors.status.alert, textTransform: 'uppercase' },
});
