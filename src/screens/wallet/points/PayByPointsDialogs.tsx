import { StyleSheet, Text, View } from 'react-native';

import { Dialog, DialogButton } from '../../../components/dialogs/Dialog';
import { Overlay } from '../../../components/dialogs/Overlay';
import { Icon } from '../../../components/icons';
import { styles } from '../../../components/styles/styles';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { RichText } from '../../../i18n/RichText';
import { ALERT } from '../../../platform/liveRegions';

interface DialogProps {
  visible: boolean;
  onClose: () => void;
}

const OPTIONS = [1, 2, 3] as const;

export function InsufficientPointsModal({
  visible,
  voucherId,
  onBuyTicket,
  onClose,
}: DialogProps & { voucherId: string; onBuyTicket: () => void }) {
  const { t } = useTranslation();
  return (
    <Dialog
      visible={visible}
      title={t('payByPoints.insufficientTitle')}
      onRequestClose={onClose}
      buttons={
        <>
          <DialogButton title={t('payByPoints.buyTicket')} onPress={onBuyTicket} />
          <DialogButton title={t('common.close')} onPress={onClose} outlined />
        </>
      }
    >
      <View style={look.body}>
        <Text style={look.text}>
          <RichText
            text={t('payByPoints.insufficientIntro', { voucherId })}
            tags={{ voucher: look.bold }}
          />
        </Text>
        <Text style={look.bold}>{t('payByPoints.insufficientOptions')}</Text>
        {OPTIONS.map((number) => (
          <View key={number} style={look.option}>
            <Text style={[look.text, look.number]}>{`${number}. `}</Text>
            <Text style={[look.text, look.optionText]}>
              {t(`payByPoints.insufficientOption${number}`)}
            </Text>
          </View>
        ))}
        <Text style={look.bold}>{t('payByPoints.insufficientNote')}</Text>
      </View>
    </Dialog>
  );
}

export function PointsNotActiveYetModal({
  visible,
  availableFromDate: date = '',
  onClose,
}: DialogProps & { availableFromDate?: string }) {
  const { t } = useTranslation();
  const intro =
    date === ''
      ? t('payByPoints.notActiveYetIntro')
      : t('payByPoints.notActiveYetIntroWithDate', { date });
  return (
    <Dialog
      visible={visible}
      title={t('payByPoints.notActiveYetTitle')}
      onRequestClose={onClose}
      buttons={<DialogButton title={t('payByPoints.notActiveYetGotIt')} onPress={onClose} />}
    >
      <Text style={[look.text, look.centred]}>
        <RichText text={intro} tags={{ date: look.bold }} />
      </Text>
    </Dialog>
  );
}

/** Blocks all touches until the receipt opens, so that the user can't pay twice. */
export function PaymentComplete({ visible }: { visible: boolean }) {
  const { t } = useTranslation();
  const title = t('payByPoints.paymentComplete');
  return (
    <Overlay visible={visible} transparent aria-label={title} onRequestClose={() => undefined}>
      <View style={styles['modal-overlay']}>
        <View style={look.complete} {...ALERT}>
          <Text style={look.completeTitle}>{title}</Text>
          <Icon name="checkmark-circle" size={88} color={colors.success.border} />
        </View>
      </View>
    </Overlay>
  );
}

const look = StyleSheet.create({
  body: { alignSelf: 'stretch', gap: 8 },
  text: { ...font('regular', 14, 20), color: colors.text.dark },
  bold: { ...font('semibold', 14, 20), color: colors.text.dark },
  centred: { textAlign: 'center' },
  option: { flexDirection: 'row' },
  number: { minWidth: 18 },
  optionText: { flex: 1 },
  complete: {
    minWidth: 240,
    alignItems: 'center',
    gap: 16,
    padding: 32,
    borderRadius: 24,
    backgroundColor: colors.background.card,
  },
  completeTitle: { ...font('semibold', 20, 26), color: colors.text.dark },
});
