import type { ReactNode } from 'react';

import { useRequireAuth } from '../../stores/AuthStore';
import { GuestPromptScreen } from './GuestPromptScreen';

interface RequireAccountProps {
  children: ReactNode;
  /** Off: guests are let in too. */
  when?: boolean;
  /** The prompt's words, where the general ones don't do. */
  title?: string;
  description?: string;
}

/** A guest is asked to join. The children don't mount then, so they ask the back end nothing. */
export function RequireAccount({ children, when = true, ...words }: RequireAccountProps) {
  const hasAccount = useRequireAuth();
  return hasAccount || !when ? children : <GuestPromptScreen {...words} />;
}
