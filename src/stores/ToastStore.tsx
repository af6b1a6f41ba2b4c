import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from 'react';

import { TOAST_DURATION } from '../config/constants';
import { stateRegistry } from '../services/session/stateRegistry';

export type ToastType = 'success' | 'error' | 'warning' | 'info';

export interface Toast {
  id: string;
  message: string;
  type: ToastType;
  /** In milliseconds. With 0 or less, the toast stays until it is hidden. */
  duration: number;
}

interface ToastActions {
  /**
   * Only stores the toast, as do the four short forms below: no component renders `toasts`. To tell
   * the user something, use `showAppAlert`.
   */
  showToast(message: string, type?: ToastType, duration?: number): void;
  showSuccess(message: string, duration?: number): void;
  showError(message: string, duration?: number): void;
  showWarning(message: string, duration?: number): void;
  showInfo(message: string, duration?: number): void;
  hideToast(id: string): void;
  clearAll(): void;
}

const ToastContext = createContext<({ toasts: Toast[] } & ToastActions) | null>(null);

function createToastActions(setToasts: (change: (toasts: Toast[]) => Toast[]) => void) {
  const timers = new Map<string, ReturnType<typeof setTimeout>>();
  let shown = 0;

  const hideToast = (id: string) => {
    clearTimeout(timers.get(id));
    timers.delete(id);
    setToasts((toasts) => toasts.filter((toast) => toast.id !== id));
  };

  const showToast = (
    message: string,
    type: ToastType = 'info',
    duration: number = TOAST_DURATION.MEDIUM,
  ) => {
    const id = (shown++).toString(36);
    setToasts((toasts) => [...toasts, { id, message, type, duration }]);
    if (duration > 0) timers.set(id, setTimeout(hideToast, duration, id));
  };

  const actions: ToastActions = {
    showToast,
    showSuccess: (message, duration) => showToast(message, 'success', duration),
    showError: (message, duration = TOAST_DURATION.LONG) => showToast(message, 'error', duration),
    showWarning: (message, duration) => showToast(message, 'warning', duration),
    showInfo: (message, duration) => showToast(message, 'info', duration),
    hideToast,
    clearAll: () => {
      timers.forEach(clearTimeout);
      timers.clear();
      setToasts(() => []);
    },
  };
  return actions;
}

export function ToastProvider({ children }: { children: ReactNode }) {
  const [toasts, setToasts] = useState<Toast[]>([]);
  const [actions] = useState(() => createToastActions(setToasts));

  useEffect(() => stateRegistry.register('Toast', async () => actions.clearAll()), [actions]);

  const value = useMemo(() => ({ toasts, ...actions }), [toasts, actions]);
  return <ToastContext value={value}>{children}</ToastContext>;
}

export function useToastStore() {
  const store = useContext(ToastContext);
  if (!store) throw new Error('useToastStore must be used within ToastProvider');
  return store;
}
