import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useCountdown } from '../../components/auth/countdown';
import { useOneAtATime } from '../../components/useOneAtATime';
import { useTranslation } from '../../i18n/i18n';
import { resolveAuthErrorDisplay } from '../../services/api/errors';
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
  const { isBusy, run } = useOneAtATime();
  const [{ delivery, minutes, failure, resends }, setState] = useState<DeliveryState>({
    delivery: initialDelivery,
    resends: 0,
  });
  const switchedAt = useRef(0);

  /** Without a kind the back end chooses. */
  const send = (kind?: Delivery, isResend = false) =>
    run(async () => {
      setState((before) => ({ ...before, failure: undefined }));
      try {
        const wanted = kind === undefined ? undefined : MODES[kind];
        const request = { email, ...emailReturnUrls(isReset), mode: wanted };
        const { mode, ttlMinutes = 0 } = await requestMagicLink(request);
        const sent = mode === 'otp' ? 'code' : 'link';
        setState((before) => ({
          delivery: sent,
          minutes: sent === 'code' && ttlMinutes !== 0 ? ttlMinutes : undefined,
          resends: (before.delivery === sent ? before.resends : 0) + (isResend ? 1 : 0),
        }));
        countdown.restart();
        onSent(sent);
      } catch (error) {
        logError('[CheckEmail]', 'Request failed', error);
        setState((before) => ({ ...before, failure: error }));
        countdown.finish();
      }
    });

  const begin = useEffectEvent(() => {
    if (initialDelivery === undefined) void send();
  });
  useEffect(() => begin(), []);

  /** In the language of now, not in that of the failure. */
  function describe(error: unknown) {
    const { cause = error } = asRecord(error);
    return resolveAuthErrorDisplay(cause, t, t('auth.failedToSendMagicLink')).message;
  }

  // True from the first drawing on, before the first request has begun.
  const isSending = isBusy || (delivery === undefined && failure === undefined);
  const isSpent = resends >= VERIFICATION_CODE_RULES.maxResends;
  return {
    delivery,
    minutes,
    isSending,
    error: failure === undefined ? undefined : describe(failure),
    countdown: countdown.left,
    isSpent,
    canResend: countdown.left === 0 && !isSending && !isSpent,
    /** Before the first message there is nothing to send again. */
    resend: () => void send(delivery, delivery !== undefined),
    /** Waits for no countdown and counts as no resend. */
    switchTo: (kind: Delivery) => {
      // An answer can come between the two taps of an impatient finger, and turn the button round.
      if (Date.now() - switchedAt.current < DOUBLE_TAP_MS) return;
      switchedAt.current = Date.now();
      void send(kind);
    },
  };
}
