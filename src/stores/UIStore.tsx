import {
  createContext,
  type ComponentType,
  type ReactNode,
  useContext,
  useEffect,
  useMemo,
  useState,
} from 'react';

import { stateRegistry } from '../services/session/stateRegistry';

export interface ModalEntry {
  id: string;
  component: ComponentType<Record<string, unknown>>;
  props: Record<string, unknown>;
}

export type ThemeMode = 'light' | 'dark';

interface UIState {
  /** In the order they were shown, the last one on top. */
  modals: ModalEntry[];
  isLoading: boolean;
  theme: ThemeMode;
}

interface UIActions {
  /**
   * Only stores the entry: no component renders `modals`. To tell or ask something, use
   * `showAppAlert`.
   */
  showModal(id: string, component: ModalEntry['component'], props: ModalEntry['props']): void;
  hideModal(id: string): void;
  hideAllModals(): void;
  setLoading(isLoading: boolean): void;
  setTheme(theme: ThemeMode): void;
  toggleTheme(): void;
}

const UIContext = createContext<(UIState & UIActions) | null>(null);

export function UIProvider({ children }: { children: ReactNode }) {
  const [state, setState] = useState<UIState>({ modals: [], isLoading: false, theme: 'light' });

  const actions = useMemo<UIActions>(() => {
    const change = (next: (state: UIState) => Partial<UIState>) =>
      setState((current) => ({ ...current, ...next(current) }));
    const without = (modals: ModalEntry[], id: string) => modals.filter((entry) => entry.id !== id);
    return {
      showModal: (id, component, props) =>
        change(({ modals }) => ({ modals: [...without(modals, id), { id, component, props }] })),
      hideModal: (id) => change(({ modals }) => ({ modals: without(modals, id) })),
      hideAllModals: () => change(() => ({ modals: [] })),
      setLoading: (isLoading) => change(() => ({ isLoading })),
      setTheme: (theme) => change(() => ({ theme })),
      toggleTheme: () => change(({ theme }) => ({ theme: theme === 'light' ? 'dark' : 'light' })),
    };
  }, []);

  useEffect(
    () =>
      stateRegistry.register('UI', async () => {
        actions.hideAllModals();
        actions.setLoading(false);
      }),
    [actions],
  );

  const value = useMemo(() => ({ ...state, ...actions }), [state, actions]);
  return <UIContext value={value}>{children}</UIContext>;
}

export function useUIStore() {
  const store = useContext(UIContext);
  if (!store) throw new Error('useUIStore must be used within UIProvider');
  return store;
}
