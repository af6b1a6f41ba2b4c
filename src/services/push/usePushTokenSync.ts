import { useEffect, useRef } from 'react';

import { asText } from '../../utils/text';
import type { SessionUser } from '../session/sessionUser';
import { pushNotificationService } from './pushNotificationService';

interface Person {
  id?: string;
  contactId?: string;
}

/** Compares by contact id, unless only one record has it: a record can get its contact id later. */
function isSamePerson(one: Person, other: Person): boolean {
  if (one.contactId === undefined && other.contactId === undefined) return one.id === other.id;
  return (one.contactId ?? other.contactId) === (other.contactId ?? one.contactId);
}

/** Registers this phone once for each user who signs in. */
export function usePushTokenSync(user: SessionUser | null, isGuest: boolean): void {
  const id = isGuest ? undefined : asText(user?.id);
  const contactId = isGuest ? undefined : asText(user?._sfId);
  const optIn = user?.notificationOptIn;
  const registered = useRef<Person>(undefined);

  useEffect(() => {
    const known = registered.current;
    if (id === undefined && contactId === undefined) {
      registered.current = undefined;
    } else if (known && isSamePerson(known, { id, contactId })) {
      registered.current = { id: id ?? known.id, contactId: contactId ?? known.contactId };
    } else {
      registered.current = { id, contactId };
      void pushNotificationService.reconnectAfterLogin(optIn);
    }
  }, [id, contactId, optIn]);
}
