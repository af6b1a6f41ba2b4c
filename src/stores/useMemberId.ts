import { firstText } from '../utils/text';
import { useAuthStore, useRequireAuth } from './AuthStore';

/** The id by which points and votes are keyed; empty for a guest. */
export function useMemberId(): string {
  const { user } = useAuthStore();
  return useRequireAuth() ? firstText(user?._sfId, user?.id) : '';
}
