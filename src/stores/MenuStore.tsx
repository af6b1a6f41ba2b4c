/*
 * Shares whether the menu is open, with functions to open and close it.
 */
import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';

interface Menu {
  isMenuOpen: boolean;
  openMenu(): void;
  closeMenu(): void;
}

/**
 * Outside the provider the menu counts as closed and the functions do nothing, whereas
 * `useActionMenu` throws.
 */
const MenuContext = createContext<Menu>({
  isMenuOpen: false,
  openMenu: () => undefined,
  closeMenu: () => undefined,
});

/** Whether the side menu is open. */
export function MenuProvider({ children }: { children: ReactNode }) {
  const [isMenuOpen, setOpen] = useState(false);
  const value = useMemo(
    () => ({ isMenuOpen, openMenu: () => setOpen(true), closeMenu: () => setOpen(false) }),
    [isMenuOpen],
  );
  return <MenuContext value={value}>{children}</MenuContext>;
}

export const useMenu = (): Menu => useContext(MenuContext);
