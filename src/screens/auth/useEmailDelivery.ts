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
  /** Set if the previous screen has already requested the message: what it contains. */
  initialDelivery?: Delivery;
  onSent: (delivery: Delivery) => void;
}

interface DeliveryState {
  /** What the last message contains. */
  delivery?: Delivery;
  minutes?: number;
  /** The error of the last request, if it failed. */
  failure?: unknown;
  /** How often a message of this kind was requested again in a row. */
  resends: number;
}

/** Requests a code or link by e-mail: the first on mounting, others when the user asks. */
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

  /** Without `kind`, the back end chooses. */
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

  /** Resolved on each render, so that the message follows a change of language. */
  function describe(error: unknown) {
    const { cause = error } = asRecord(error);
    return resolveAuthErrorDisplay(cause, t, t('auth.failedToSendMagicLink')).message;
  }

  // Already true on the first render, before the effect has started the request.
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
    /** If no message was sent yet, this counts as the first request. */
    resend: () => void send(delivery, delivery !== undefined),
    /** Ignores the countdown, and doesn't count as a resend. */
    switchTo: (kind: Delivery) => {
      // Ignores a double tap: if the answer arrived between the taps, the second would switch back.
      if (Date.now() - switchedAt.current < DOUBLE_TAP_MS) return;
      switchedAt.current = Date.now();
      void send(kind);
    },
  };
}
