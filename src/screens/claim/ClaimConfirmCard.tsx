import { StyleSheet, Text, View } from 'react-native';

import { DialogButton } from '../../components/dialogs/Dialog';
import { Checkbox } from '../../components/forms/Checkbox';
import { Icon } from '../../components/icons';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { STATUS } from '../../platform/liveRegions';
import type { TransferOffer } from '../../services/claim/claimRecords';
import { useAuthStore } from '../../stores/AuthStore';
import { handleConfirm, handleDecline, handleTransfer } from './claimActions';
import type { ClaimFlow, ClaimScreenState } from './ClaimFlow';
import { ClaimPanel, PanelButtons, Paragraph } from './ClaimPanel';
import { senderLabel } from './inboundOffers';
import { claimFace } from './stubFaces';
import { TicketStub } from './TicketStub';

interface CardProps {
  flow: ClaimFlow;
  state: ClaimScreenState;
}

/** The card of the current ticket: to claim or transfer it, or to accept or decline a friend's. */
export function ClaimConfirmCard({ flow, state }: CardProps) {
  const { t } = useTranslation();
  const { user } = useAuthStore();
  const { queue, isBusy, termsAcknowledged } = state;
  const ticket = queue[state.currentIndex];
  if (!ticket) return null;

  const isInbound = state.inboundGuids.has(ticket.id);
  const isLocked = isBusy || (!isInbound && !termsAcknowledged);
  const received =
    queue.length > 1 ? 'wallet.transferAcceptTitleMultiple' : 'wallet.transferAcceptTitle';

  return (
    <ClaimPanel
      title={t(isInbound ? received : 'wallet.confirmTicketTitle')}
      onClose={() => flow.handleClose()}
      isBusy={isBusy}
      testID="claim-card"
    >
      {isInbound ? (
        <Sender offer={state.offersByGuid.get(ticket.id)} />
      ) : (
        <Choices isFlex={ticket.is_b2b} />
      )}
      <TicketStub {...claimFace(ticket, user)} />
      {queue.length > 1 && <Pager flow={flow} state={state} />}
      {!isInbound && (
        <Checkbox
          checked={termsAcknowledged}
          onToggle={() => flow.set({ termsAcknowledged: !termsAcknowledged })}
          labelComponent={<Text style={look.words}>{t('wallet.confirmTicketAckPrefix')}</Text>}
          disabled={isBusy}
          boxStyle={look.tick}
          iconSize={12}
        />
      )}
      <PanelButtons>
        <DialogButton
          title={t(isInbound ? 'wallet.acceptTransfer' : 'wallet.confirm')}
          onPress={() => void handleConfirm(flow)}
          disabled={isLocked}
          busy={isBusy}
        />
        {(isInbound || !ticket.is_b2b) && (
          <DialogButton
            title={t(isInbound ? 'wallet.declineTransfer' : 'wallet.transferTicket')}
            onPress={() => (isInbound ? handleDecline(flow) : handleTransfer(flow))}
            disabled={isLocked}
            outlined
          />
        )}
      </PanelButtons>
    </ClaimPanel>
  );
}

function Sender({ offer }: { offer?: TransferOffer }) {
  const { t } = useTranslation();
  const name = senderLabel(offer);
  return (
    <Text style={look.sender}>
      {name === ''
        ? t('wallet.transferAcceptFromUnknown')
        : t('wallet.transferAcceptFrom', { name })}
    </Text>
  );
}

function Choices({ isFlex }: { isFlex: boolean }) {
  const { t } = useTranslation();
  return (
    <>
      <Paragraph
        text={t(isFlex ? 'wallet.confirmTicketBodyClaimOnly' : 'wallet.confirmTicketBody')}
      />
      {isFlex && <Paragraph text={t('wallet.confirmTicketBodyFlexTransfer')} warns />}
      <Paragraph text={t('wallet.confirmTicketRepeat')} />
    </>
  );
}

function Pager({ flow, state: { queue, currentIndex, isBusy } }: CardProps) {
  const { t } = useTranslation();
  const arrow = (by: 1 | -1) => {
    const disabled = isBusy || !queue[currentIndex + by];
    return (
      <Touchable
        style={look.arrow}
        onPress={() => flow.turnPage(by)}
        disabled={disabled}
        aria-label={t(by === 1 ? 'common.next' : 'common.previous')}
      >
        <Icon
          name={by === 1 ? 'chevron-forward' : 'chevron-back'}
          size={22}
          color={disabled ? colors.border.medium : colors.text.dark}
        />
      </Touchable>
    );
  };
  return (
    <View style={look.pager}>
      {arrow(-1)}
      <Text style={look.words} {...STATUS}>
        {`${t('wallet.ticket')} ${currentIndex + 1} ${t('wallet.out')}  ${queue.length}`}
      </Text>
      {arrow(1)}
    </View>
  );
}

const look = StyleSheet.create({
  sender: { ...font('regular', 16, 22), color: colors.text.dark, textAlign: 'center' },
  tick: { width: 14, height: 14, borderRadius: 3 },
  pager: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: -6,
  },
  arrow: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  words: { ...font('medium', 14, 20), color: colors.text.dark },
});
