import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Dialog, DialogButton } from '../../components/dialogs/Dialog';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { TransferFeeQuote } from '../../services/claim/claimRecords';
import { formatHandlingFeePercent } from '../../utils/transferRules';
import { Paragraph } from './ClaimPanel';
import { feeText } from './claimRules';
import { TermsTick } from './TermsTick';

interface TransferFeeModalProps {
  quote: TransferFeeQuote;
  onProceed: () => void;
  onCancel: () => void;
}

/** Shows the recipient the handling fee, and asks them to accept the terms. */
export function TransferFeeModal({ quote, onProceed, onCancel }: TransferFeeModalProps) {
  const { t } = useTranslation();
  const [hasAgreed, setAgreed] = useState(false);
  const percent = formatHandlingFeePercent(quote);
  const fee = feeText(quote);

  return (
    <Dialog
      visible
      title={
        percent === null
          ? t('wallet.transferHandlingFee')
          : t('wallet.transferHandlingFeeWithPercent', { percent })
      }
      onRequestClose={onCancel}
      buttons={
        <>
          <DialogButton title={t('wallet.proceed')} onPress={onProceed} disabled={!hasAgreed} />
          <DialogButton title={t('common.cancel')} onPress={onCancel} outlined />
        </>
      }
    >
      <View style={look.content}>
        <Text style={look.fee}>{fee}</Text>
        <Paragraph text={t('wallet.transferHandlingFeeBody', { fee })} />
        <TermsTick checked={hasAgreed} onToggle={() => setAgreed(!hasAgreed)} />
      </View>
    </Dialog>
  );
}

const look = StyleSheet.create({
  content: { gap: 12, paddingHorizontal: 5 },
  fee: { ...font('semibold', 32, 40), color: colors.text.dark, textAlign: 'center' },
});
