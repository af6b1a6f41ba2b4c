import { type RouteProp, useIsFocused, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';

import { ConfirmationModal } from '../../components/dialogs/ConfirmationModal';
import { useTranslation } from '../../i18n/i18n';
import { canNavigate, navigate } from '../../routing/navigationRef';
import type { ClaimRoutes } from '../../routing/routes/claim';
import { getProfileGaps } from '../../services/session/sessionUser';
import { useAuthStore } from '../../stores/AuthStore';
import { useGoToSignIn } from '../../stores/useSignInHandoff';
import { asText } from '../../utils/text';
import { CancelTransferCard } from './CancelTransferCard';
import { ClaimConfirmCard } from './ClaimConfirmCard';
import { ClaimFlow } from './ClaimFlow';
import { type ClaimEntry, loadClaimQueue, refreshTickets } from './claimQueue';
import { ClaimBackdrop, ClaimError, ClaimWaiting } from './ClaimViews';
import { handleCancelFeePayment, handleFeeModalProceed, handlePayNow } from './feeGate';
import { PartialFailureModal } from './PartialFailureModal';
import { PaymentSummaryModal } from './PaymentSummaryModal';
import { TransferFeeModal } from './TransferFeeModal';
import { useClaimExits } from './useClaimExits';

/** Claims tickets from a claim link or a friend, or cancels the user's own transfer. */
export function TicketClaimScreen() {
  const { params } = useRoute<RouteProp<ClaimRoutes, 'TicketClaim'>>();
  // The key resets the screen when another link opens it.
  const entry = [params?.mode, params?.token, params?.ticketGuid].join(' ');
  return (
    <ClaimBackdrop>
      <ClaimContent key={entry} {...params} />
    </ClaimBackdrop>
  );
}

function ClaimContent(params: ClaimRoutes['TicketClaim']) {
  const { t } = useTranslation();
  const { user, isAuthenticated } = useAuthStore();
  const token = asText(params.token);
  const inboundGuid = asText(params.ticketGuid);
  const id = token ?? inboundGuid;

  if (params.mode === 'cancel-transfer') {
    if (params.ticket) return <CancelTransferCard ticket={params.ticket} />;
    return <ClaimUnavailable message={t('wallet.cancelTransferLoadError')} />;
  }
  if (id === undefined) {
    return <ClaimUnavailable message={t('wallet.noClaimToken')} endsProcessing />;
  }
  if (!user || !isAuthenticated || !getProfileGaps(user).isComplete) {
    const way = token === undefined ? 'transfer-accept' : 'claim';
    return <SignInFirst intendedUrl={`/tickets/${way}/${encodeURIComponent(id)}`} />;
  }
  return <ClaimTickets user={user} token={token} inboundGuid={inboundGuid} />;
}

function ClaimUnavailable({
  message,
  endsProcessing,
}: {
  message: string;
  endsProcessing?: boolean;
}) {
  const exits = useClaimExits();
  useEffect(() => {
    if (endsProcessing) exits.endProcessing();
  }, [endsProcessing, exits]);
  return <ClaimError message={message} onGoBack={exits.goBack} />;
}

/** Opens the sign-in. Once the account is complete, the root navigator opens this screen again. */
function SignInFirst({ intendedUrl }: { intendedUrl: string }) {
  const { t } = useTranslation();
  const { setIntendedUrl, setIsProcessingClaimLink } = useAuthStore();
  const goToSignIn = useGoToSignIn();
  const handOver = useEffectEvent(() => {
    setIsProcessingClaimLink(true);
    setIntendedUrl(intendedUrl);
    // Returns to a sign-in that is already in progress, without restarting it.
    if (canNavigate('Auth')) navigate('Auth');
    else goToSignIn();
  });
  useEffect(() => handOver(), []);
  return <ClaimWaiting text={t('wallet.loadingTickets')} />;
}

function useClaimFlow(entry: ClaimEntry) {
  const { setIsProcessingClaimLink } = useAuthStore();
  const exits = useClaimExits();
  const [flow] = useState(() => new ClaimFlow(exits));
  const state = useSyncExternalStore(flow.subscribe, flow.getState);

  const load = useEffectEvent(() => {
    setIsProcessingClaimLink(true);
    void loadClaimQueue(flow, entry);
  });
  useEffect(() => load(), []);

  const isFocused = useIsFocused();
  const { phase, currentIndex, isBusy, isPaying, feeGatePending } = state;
  const refresh = useEffectEvent(() => void refreshTickets(flow, entry));
  useEffect(() => {
    if (isFocused) refresh();
  }, [isFocused, phase, currentIndex, isBusy, isPaying, feeGatePending]);

  return { flow, state };
}

function ClaimTickets(entry: ClaimEntry) {
  const { t } = useTranslation();
  const { flow, state } = useClaimFlow(entry);
  const { phase, fee } = state;

  if (phase === 'loading' || (state.feeGatePending && !fee)) {
    return <ClaimWaiting text={t('wallet.loadingTickets')} onClose={flow.exits.close} />;
  }
  if (phase === 'error') {
    return <ClaimError message={state.errorMessage} onGoBack={flow.exits.goBack} />;
  }
  if (phase === 'warning') {
    const { navigateToWallet } = flow.exits;
    return (
      <PartialFailureModal failedItems={state.failedBonusItems} onDismiss={navigateToWallet} />
    );
  }
  if (phase === 'success') {
    const done = () => flow.handleCloseAndNavigate();
    return (
      <ConfirmationModal
        visible
        title={t('wallet.transferAcceptedTitle')}
        message={t('wallet.transferAcceptedBody')}
        confirmText={t('ticketAutoclaim.viewNow')}
        cancelText={t('ticketAutoclaim.close')}
        onConfirm={done}
        onCancel={done}
      />
    );
  }

  const cancelFee = () => handleCancelFeePayment(flow);
  return (
    <>
      {!state.feeGatePending && <ClaimConfirmCard flow={flow} state={state} />}
      {fee?.step === 'notice' && (
        <TransferFeeModal
          quote={fee.quote}
          onProceed={() => handleFeeModalProceed(flow)}
          onCancel={cancelFee}
        />
      )}
      {fee?.step === 'summary' && (
        <PaymentSummaryModal
          quote={fee.quote}
          loading={state.isPaying}
          onPayNow={() => void handlePayNow(flow)}
          onCancel={cancelFee}
        />
      )}
    </>
  );
}
