import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useCountdown } from '../../components/auth/countdown';
import { useTranslation } from '../../i18n/i18n';
import { resolveAuthErrorDisplay } from '../../services/api/errors';
import type { MagicLinkRequested } from '../../services/session/authAnswers';
import { emailReturnUrls, VERIFICATION_CODE_RULES } from '../../services/session/onboarding';
import { useAuthStore } from '../../stores/AuthStore';
import { logError } from '../../utils/logError';
import { asRecord } from '../../utils/record';

export type Delivery = 'code' | 'link';

const DOUBLE_TAP_MS = 600;

const MODES = { code: 'otp', link: 'magiclink' } as const;

interface EmailDeliveryOptions {
  email: string;
  isReset: boolean;
  /** The screen before has sent the message already, of this kind. */
  initialDelivery?: Delivery;
  onSent: (delivery: Delivery) => void;
}

interface DeliveryState {
  /** What the last message brought. */
  delivery?: Delivery;
  minutes?: number;
  isSending: boolean;
  /** What the last request failed with, if it did. */
  failure?: unknown;
  /** Of this kind, one after the other. */
  resends: number;
}

/** Has a code or a link sent by e-mail: once by itself, and again when the visitor asks. */
export function useEmailDelivery({
  email,
  isReset,
  initialDelivery,
  onSent,
}: EmailDeliveryOptions) {
  const { t } = useTranslation();
  const { requestMagicLink } = useAuthStore();
  const countdown = useCountdown(VERIFICATION_CODE_RULES.resendWait);
  const [state, setState] = useState<DeliveryState>({
    delivery: initialDelivery,
    isSending: initialDelivery === undefined,
    resends: 0,
  });
  const isSending = useRef(false);
  const isOpen = useRef(true);
  const switchedAt = useRef(0);

  /** Without a kind the back end chooses. */
  function request(kind?: Delivery, isResend = false) {
    isSending.current = true;
    const mode = kind === undefined ? undefined : MODES[kind];
    requestMagicLink({ email, ...emailReturnUrls(isReset), mode }).then(
      (answer) => receive(answer, isResend),
      fail,
    );
  }

  function receive({ mode, ttlMinutes = 0 }: MagicLinkRequested, isResend: boolean) {
    isSending.current = false;
    if (!isOpen.current) return;
    const delivery = mode === 'otp' ? 'code' : 'link';
    setState((before) => ({
      delivery,
      minutes: delivery === 'code' && ttlMinutes !== 0 ? ttlMinutes : undefined,
      isSending: false,
      resends:
        (before.delivery === delivery ? before.resends : 0) +
        (isResend && before.delivery !== undefined ? 1 : 0),
    }));
    countdown.restart();
    onSent(delivery);
  }

  function fail(failure: unknown) {
    isSending.current = false;
    logError('[CheckEmail]', 'Request failed', failure);
    setState((before) => ({ ...before, isSending: false, failure }));
    countdown.finish();
  }

  function send(kind?: Delivery, isResend = false) {
    if (isSending.current) return;
    setState((before) => ({ ...before, isSending: true, failure: undefined }));
    request(kind, isResend);
  }

  const begin = useEffectEvent(() => {
    if (initialDelivery === undefined) request();
  });
  useEffect(() => {
    isOpen.current = true;
    begin();
    return () => {
      isOpen.current = false;
    };
  }, []);

  /** In the language of now, not in that of the failure. */
  function describe(failure: unknown) {
    const { cause = failure } = asRecord(failure);
    return resolveAuthErrorDisplay(cause, t, t('auth.failedToSendMagicLink')).message;
  }

  const { failure, ...shown } = state;
  const isSpent = state.resends >= VERIFICATION_CODE_RULES.maxResends;
  return {
    ...shown,
    error: failure === undefined ? undefined : describe(failure),
    countdown: countdown.left,
    isSpent,
    canResend: countdown.left === 0 && !state.isSending && !isSpent,
    resend: () => send(state.delivery, true),
    /** Waits for no countdown and counts as no resend. */
    switchTo: (kind: Delivery) => {
      // An answer can come between the two taps of an impatient finger, and turn the button round.
      if (Date.now() - switchedAt.current < DOUBLE_TAP_MS) return;
      switchedAt.current = Date.now();
      send(kind);
    },
  };
}
