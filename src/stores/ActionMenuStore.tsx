/*
 * Shares one visibility flag between the components below the provider, and throws if the hook is
 * used outside it.
 */
import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';

interface ActionMenu {
  isMenuVisible: boolean;
  openMenu(): void;
  closeMenu(): void;
  toggleMenu(): void;
}

const ActionMenuContext = createContext<ActionMenu | null>(null);

/** Whether the buttons above the tab bar's centre button show. */
export function ActionMenuProvider({ children }: { children: ReactNode }) {
  const [isMenuVisible, setVisible] = useState(false);
  // The object is rebuilt when the flag changes, so other renders of the provider do not re-render
  // the consumers.
  const value = useMemo(
    () => ({
      isMenuVisible,
      openMenu: () => setVisible(true),
      closeMenu: () => setVisible(false),
      // Works from the latest state, not the rendered one, so two toggles before a render cancel
      // each other out.
      toggleMenu: () => setVisible((isVisible) => !isVisible),
    }),
    [isMenuVisible],
  );
  return <ActionMenuContext value={value}>{children}</ActionMenuContext>;
}

export function useActionMenu(): ActionMenu {
  const store = useContext(ActionMenuContext);
  if (!store) throw new Error('useActionMenu must be used within an ActionMenuProvider');
  return store;
}
