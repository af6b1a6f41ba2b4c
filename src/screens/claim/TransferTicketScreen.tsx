import { type RouteProp, StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { ActivityIndicator } from 'react-native';

import { DialogButton } from '../../components/dialogs/Dialog';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { ClaimRoutes } from '../../routing/routes/claim';
import { useAuthStore } from '../../stores/AuthStore';
import { useMyTickets } from '../../stores/useMyTickets';
import { ClaimPanel, PanelButtons, Paragraph } from './ClaimPanel';
import { ClaimBackdrop } from './ClaimViews';
import { RecipientFields } from './RecipientFields';
import { findFirstRecipientError, NO_RECIPIENT, toRecipient } from './recipientRules';
import { transferFace } from './stubFaces';
import { TicketStub } from './TicketStub';
import { TransferSentDialog } from './TransferSentDialog';
import { useSendTicket } from './useSendTicket';

/** Transfers a ticket from the claim screen: one not claimed yet, or one already in transfer. */
export function TransferTicketScreen() {
  const { t } = useTranslation();
  const { user } = useAuthStore();
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<Partial<ClaimRoutes>, 'TransferTicket'>>();
  const { ticketId = '', ticket, fromCancelTransfer = false } = params ?? {};
  const [values, setValues] = useState(NO_RECIPIENT);
  const [error, setError] = useState<string>();
  const [hasLeft, setLeft] = useState(false);
  const { send, isSending, sentTo } = useSendTicket(ticketId, { onFailure: setError });

  const submitTransfer = () => {
    const problem = findFirstRecipientError(values, user?.email ?? '');
    setError(problem === undefined ? undefined : t(problem));
    if (problem === undefined) void send(toRecipient(values));
  };

  const leave = () => {
    setLeft(true);
    // Also closes the card below if it shows the former transfer, which this one has replaced.
    navigation.dispatch(StackActions.pop(fromCancelTransfer ? 2 : 1));
  };

  return (
    <ClaimBackdrop>
      <ClaimPanel title={t('wallet.transferTicketTitle')} testID="transfer-form">
        <Paragraph text={t('wallet.transferTicketSubtitle')} />
        {ticket ? <TicketStub {...transferFace(ticket)} /> : <StubFromWallet ticketId={ticketId} />}
        <RecipientFields
          values={values}
          onChange={(field, text) => {
            setValues((before) => ({ ...before, [field]: text }));
            setError(undefined);
          }}
          locked={isSending}
        />
        {error !== undefined && <Paragraph text={error} warns />}
        <PanelButtons>
          <DialogButton
            title={t('wallet.confirmTransfer')}
            onPress={submitTransfer}
            busy={isSending}
          />
          <DialogButton
            title={t('common.cancel')}
            onPress={() => navigation.goBack()}
            disabled={isSending}
            outlined
          />
        </PanelButtons>
      </ClaimPanel>
      {sentTo !== undefined && !hasLeft && <TransferSentDialog email={sentTo} onDone={leave} />}
    </ClaimBackdrop>
  );
}

function StubFromWallet({ ticketId }: { ticketId: string }) {
  const { list, tickets } = useMyTickets();
  const ticket = tickets.find(({ id }) => id === ticketId);
  if (ticket) return <TicketStub {...transferFace(ticket)} />;
  if (!list.isLoading) return <Paragraph text="Ticket information unavailable" />;
  return (
    <>
      <ActivityIndicator color={colors.text.dark} aria-hidden />
      <Paragraph text="Loading ticket..." />
    </>
  );
}
