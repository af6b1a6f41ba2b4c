import { firstText } from '../utils/text';
import { useAuthStore, useRequireAuth } from './AuthStore';

/** The id in the query keys of points and votes; empty for a guest. */
export function useMemberId(): string {
  const { user } = useAuthStore();
  return useRequireAuth() ? firstText(user?._sfId, user?.id) : '';
}
