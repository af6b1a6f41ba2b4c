import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { ActivityIndicator } from 'react-native';

import { DialogButton } from '../../components/dialogs/Dialog';
import { Overlay } from '../../components/dialogs/Overlay';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { describeFailure } from '../../services/api/errors';
import { nextTransferFee } from '../../services/claim/claimQueries';
import type { TransferFeeQuote } from '../../services/claim/claimRecords';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { useAuthStore } from '../../stores/AuthStore';
import { ClaimPanel, PanelButtons, Paragraph } from './ClaimPanel';
import { feeText } from './claimRules';
import { ClaimBackdrop } from './ClaimViews';
import { RecipientFields } from './RecipientFields';
import {
  findRecipientErrors,
  NO_RECIPIENT,
  type RecipientField,
  toRecipient,
} from './recipientRules';
import { walletFace } from './stubFaces';
import { TermsTick } from './TermsTick';
import { TicketStub } from './TicketStub';
import { TransferSentDialog } from './TransferSentDialog';
import { useSendTicket } from './useSendTicket';

interface TransferTicketModalProps {
  ticket: WalletTicket;
  onClose: () => void;
  /** Called when the user has closed the message that the ticket was sent. */
  onTransferComplete: () => void;
}

/** Transfers a ticket from the wallet to a friend. Mount a new one each time it opens. */
export function TransferTicketModal({
  ticket,
  onClose,
  onTransferComplete,
}: TransferTicketModalProps) {
  const { t } = useTranslation();
  const fee = useQuery(nextTransferFee(ticket.ticketGuid));
  const form = useTransferForm(ticket.ticketGuid);

  if (form.sentTo !== undefined) {
    return <TransferSentDialog email={form.sentTo} onDone={onTransferComplete} />;
  }

  const cancel = (
    <DialogButton title={t('common.cancel')} onPress={onClose} disabled={form.isSending} outlined />
  );
  const draw = () => {
    if (fee.isFetching) {
      return (
        <>
          <ActivityIndicator size="large" color={colors.text.dark} aria-hidden />
          <Paragraph text={t('wallet.loadingTransferDetails')} />
          {cancel}
        </>
      );
    }
    if (fee.isError || !fee.data) {
      return (
        <>
          <Paragraph text={describeFailure(fee.error, t('wallet.transferFeeLoadFailed'))} warns />
          <PanelButtons>
            <DialogButton title={t('common.retry')} onPress={() => void fee.refetch()} />
            {cancel}
          </PanelButtons>
        </>
      );
    }
    return (
      <>
        <TransferTerms ticket={ticket} quote={fee.data} />
        <RecipientFields
          values={form.values}
          onChange={form.change}
          errors={form.errors}
          locked={form.isSending}
          labelled
        />
        <TermsTick checked={form.hasAgreed} onToggle={form.toggle} disabled={form.isSending} />
        {form.errors.terms !== undefined && <Paragraph text={form.errors.terms} warns />}
        <PanelButtons>
          <DialogButton
            title={t('wallet.confirmTransfer')}
            onPress={form.handleSubmit}
            busy={form.isSending}
          />
          {cancel}
        </PanelButtons>
      </>
    );
  };

  const title = t('wallet.transferTicketTitle');
  return (
    <Overlay transparent aria-label={title} onRequestClose={onClose}>
      <ClaimBackdrop blur={20}>
        <ClaimPanel title={title} testID="transfer-form">
          {draw()}
        </ClaimPanel>
      </ClaimBackdrop>
    </Overlay>
  );
}

/** Shows the ticket, the fee for the recipient, and that a transfer is final. */
function TransferTerms({ ticket, quote }: { ticket: WalletTicket; quote: TransferFeeQuote }) {
  const { t } = useTranslation();
  const hasFee = quote.willChargeFee === true;
  const flexWarning = hasFee ? 'wallet.transferTopUpWarning' : 'wallet.transferFirstFreeWarning';
  return (
    <>
      <Paragraph text={t('wallet.transferTicketSubtitle')} />
      {hasFee && <Paragraph text={t('wallet.transferFeeForReceiver', { fee: feeText(quote) })} />}
      <TicketStub {...walletFace(ticket)} />
      <Paragraph text={t(ticket.is_b2b ? flexWarning : 'wallet.transferOnceOnlyWarning')} warns />
    </>
  );
}

type FormErrors = Partial<Record<RecipientField | 'terms', string>>;

function useTransferForm(ticketGuid: string) {
  const { t } = useTranslation();
  const { user } = useAuthStore();
  const [values, setValues] = useState(NO_RECIPIENT);
  const [hasAgreed, setAgreed] = useState(false);
  const [errors, setErrors] = useState<FormErrors>({});
  const { send, isSending, sentTo } = useSendTicket(ticketGuid, { looksUp: true });

  function change(field: RecipientField, text: string) {
    setValues((before) => ({ ...before, [field]: text }));
    setErrors((before) => ({
      ...before,
      [field]: undefined,
      ...(field === 'email' && { confirmEmail: undefined }),
    }));
  }

  function toggle() {
    setAgreed(!hasAgreed);
    setErrors({ ...errors, terms: undefined });
  }

  function handleSubmit() {
    const keys = {
      ...findRecipientErrors(values, user?.email ?? ''),
      terms: hasAgreed ? undefined : ('wallet.mustAgreeToTerms' as const),
    };
    const found = Object.entries(keys).flatMap(([field, key]) =>
      key === undefined ? [] : [[field, t(key)] as const],
    );
    setErrors(Object.fromEntries(found));
    if (found.length === 0) void send(toRecipient(values));
  }

  return { values, hasAgreed, errors, isSending, sentTo, change, toggle, handleSubmit };
}
