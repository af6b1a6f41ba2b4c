/*
 * Offers an open session to the user in a dialog and remembers the answer on the phone. The
 * eligible sessions, less those already answered, go to `pickVoucherOpenPromptSession`, which
 * chooses the one to show. Joining and declining both record the session, and only joining
 * navigates. Once recorded, the session drops out of the list, which closes the dialog or moves it
 * on to another session.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { useEffect, useState } from 'react';

import { ConfirmationModal } from '../../components/dialogs/ConfirmationModal';
import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import {
  useEligiblePricingSessions,
  usePricingUserId,
} from '../../stores/useEligiblePricingSessions';
import { textOf } from '../../utils/text';
import { napVoucherOpenDismissedKey, pickVoucherOpenPromptSession } from './pricingRules';

interface VoucherSessionOpenModalProps {
  /** True if no other prompt is open or due. */
  enabled: boolean;
  eventName?: string | null;
}

/** Invites voucher holders to an open session, once per session. */
export function VoucherSessionOpenModal({ enabled, eventName }: VoucherSessionOpenModalProps) {
  const { t } = useTranslation();
  const { data: sessions } = useEligiblePricingSessions();
  const { answered, remember } = useAnsweredSessions(usePricingUserId());
  // Until the answers are loaded, the picker gets undefined and not the unfiltered list. Otherwise
  // a session that was already answered could flash up at each start.
  const sessionId = pickVoucherOpenPromptSession(
    answered && sessions?.filter(({ session_id }) => !answered.includes(session_id)),
  )?.session_id;

  if (!enabled || sessionId === undefined) return null;
  const name = textOf(eventName);
  return (
    <ConfirmationModal
      visible
      title={t('pricing.voucher.openPromptTitle')}
      message={
        name === ''
          ? t('pricing.voucher.openPromptBodyNoEvent')
          : t('pricing.voucher.openPromptBody', { eventName: name })
      }
      confirmText={t('pricing.voucher.openPromptJoin')}
      cancelText={t('pricing.voucher.openPromptBack')}
      onConfirm={() => {
        // Recorded before navigating, so that the dialog doesn't stay open over the next screen.
        remember(sessionId);
        navigate('PricingUnderstanding', { sessionId });
      }}
      onCancel={() => remember(sessionId)}
    />
  );
}

/**
 * Resolves to an empty list if nothing is stored, the JSON is broken or it isn't an array, so a
 * bad entry can't block the prompt for good.
 */
async function readAnswered(userId: string): Promise<string[]> {
  try {
    const stored = await AsyncStorage.getItem(napVoucherOpenDismissedKey(userId));
    const ids: unknown = JSON.parse(stored ?? '[]');
    return Array.isArray(ids) ? ids.map(String) : [];
  } catch {
    return [];
  }
}

/** The sessions whose prompt was answered on this phone. Undefined until they are loaded. */
function useAnsweredSessions(userId: string) {
  const [known, setKnown] = useState<{ userId: string; ids: string[] }>();
  // After a change of user, `known` still holds the previous user's answers until the new ones are
  // read. Comparing the IDs keeps them from being applied to the wrong person.
  const answered = known?.userId === userId ? known.ids : undefined;

  useEffect(() => {
    // Without a user there is no key to read, so `answered` stays undefined.
    if (userId === '') return;
    let isCurrent = true;
    // A slow read for an earlier user must not overwrite the state of the current one.
    void readAnswered(userId).then((ids) => isCurrent && setKnown({ userId, ids }));
    return () => {
      isCurrent = false;
    };
  }, [userId]);

  function remember(sessionId: string) {
    // The set keeps an ID from being stored twice. The whole list is written back each time, so
    // `["a"]` and a new "b" give `["a","b"]`.
    const ids = [...new Set([...(answered ?? []), sessionId])];
    setKnown({ userId, ids });
    // If this fails, the prompt is shown once more after the next start.
    AsyncStorage.setItem(napVoucherOpenDismissedKey(userId), JSON.stringify(ids)).catch(() => {});
  }
  return { answered, remember };
}
