import type { ReactNode } from 'react';

import { useRequireAuth } from '../../stores/AuthStore';
import { GuestPromptScreen } from './GuestPromptScreen';

interface RequireAccountProps {
  children: ReactNode;
  /** False lets guests in too. */
  when?: boolean;
  /** The prompt's title and text, in place of the general ones. */
  title?: string;
  description?: string;
}

/** Shows guests a prompt to sign in. The children aren't mounted then, so they send no requests. */
export function RequireAccount({ children, when = true, ...words }: RequireAccountProps) {
  const hasAccount = useRequireAuth();
  return hasAccount || !when ? children : <GuestPromptScreen {...words} />;
}
