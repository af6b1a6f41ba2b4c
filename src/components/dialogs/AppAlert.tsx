import {
  createContext,
  useCallback,
  useContext,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  type PropsWithChildren,
} from 'react';

import { i18n } from '../../i18n/i18n';
import { asText } from '../../utils/text';
import { resolveButtons, type AppAlertButton } from './appAlertButtons';
import { ConfirmationModal } from './ConfirmationModal';

interface AppAlertState {
  visible: boolean;
  title: string;
  message: string;
  confirmText: string;
  cancelText?: string;
  onConfirm?: () => void;
  onCancel?: () => void;
}

interface AppAlertHandle {
  show: (title?: string, message?: string, buttons?: readonly AppAlertButton[]) => void;
  hide: () => void;
}

const HIDDEN: AppAlertState = { visible: false, title: '', message: '', confirmText: 'OK' };

const AppAlertContext = createContext<(AppAlertState & AppAlertHandle) | null>(null);

let mountedHandle: AppAlertHandle | null = null;

/** Returns the function that removes the handle, unless a newer provider has replaced it. */
export function setAppAlertImperativeRef(handle: AppAlertHandle | null): () => void {
  mountedHandle = handle;
  return () => {
    if (mountedHandle === handle) mountedHandle = null;
  };
}

/**
 * Shows an alert. It can be called from anywhere, also outside components. At most two of the
 * buttons are shown; a press closes the alert first and then runs the button's action.
 */
export function showAppAlert(
  title?: string,
  message?: string,
  buttons?: readonly AppAlertButton[],
): void {
  if (mountedHandle) mountedHandle.show(title, message, buttons);
  else console.warn('[AppAlert] showAppAlert called before provider mounted', { title, message });
}

export function AppAlertProvider({ children }: PropsWithChildren) {
  const [alert, setAlert] = useState(HIDDEN);
  /** The current alert. State would be stale when two taps arrive before a re-render. */
  const current = useRef(HIDDEN);

  const replace = useCallback((next: AppAlertState) => {
    current.current = next;
    setAlert(next);
  }, []);

  const handle = useMemo<AppAlertHandle>(
    () => ({
      show: (title = '', message = '', buttons = []) =>
        replace({
          visible: true,
          title,
          message,
          ...resolveButtons(buttons, asText(i18n.t('common.ok')) ?? 'OK'),
        }),
      hide: () => replace(HIDDEN),
    }),
    [replace],
  );

  // A layout effect runs before the children's effects, so an alert that a screen raises on
  // mounting is shown.
  useLayoutEffect(() => setAppAlertImperativeRef(handle), [handle]);

  const press = (action: 'onConfirm' | 'onCancel') => {
    // A second fast tap neither runs the action again nor closes the alert that it raised.
    if (current.current !== alert) return;
    handle.hide();
    alert[action]?.();
  };

  return (
    <AppAlertContext value={useMemo(() => ({ ...alert, ...handle }), [alert, handle])}>
      {children}
      {alert.visible && (
        <ConfirmationModal
          visible
          title={asText(alert.title)}
          message={asText(alert.message)}
          confirmText={alert.confirmText}
          cancelText={alert.cancelText}
          onConfirm={() => press('onConfirm')}
          onCancel={asText(alert.cancelText) === undefined ? undefined : () => press('onCancel')}
        />
      )}
    </AppAlertContext>
  );
}

export function useAppAlert(): AppAlertState & AppAlertHandle {
  const context = useContext(AppAlertContext);
  if (!context) throw new Error('useAppAlert must be used within AppAlertProvider');
  return context;
}
