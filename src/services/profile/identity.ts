import { firstText, isFilled } from '../../utils/text';
import type { SessionUser } from '../session/sessionUser';

const MEMBER_ID_LENGTH = 8;

export function displayNameOf({ firstName, lastName, email }: Partial<SessionUser>): string {
  if (isFilled(firstName) && isFilled(lastName)) return `${firstName} ${lastName}`;
  return firstText(email?.split('@')[0], 'User');
}

export const isCjkName = (name: string): boolean => /[\u3400-\u9FFF\uF900-\uFAFF]/.test(name);

export function formatMemberId(contactId: string): string {
  const isShort = contactId.length < MEMBER_ID_LENGTH;
  return `#${isShort ? '0'.repeat(MEMBER_ID_LENGTH) : contactId.slice(-MEMBER_ID_LENGTH)}`;
}
