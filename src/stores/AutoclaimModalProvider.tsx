import {
  createContext,
  type ReactNode,
  useContext,
  useLayoutEffect,
  useMemo,
  useState,
} from 'react';

import {
  type AutoclaimModalHandle,
  type AutoclaimPayload,
  setAutoclaimModalImperativeRef,
  setAutoclaimModalVisible,
} from '../services/claim/autoclaimPresenter';

type AutoclaimModal = AutoclaimPayload & AutoclaimModalHandle & { visible: boolean };

const AutoclaimModalContext = createContext<AutoclaimModal | null>(null);

/** Holds the notice about tickets that the operator has assigned to the user, while it shows. */
export function AutoclaimModalProvider({ children }: { children: ReactNode }) {
  const [shown, setShown] = useState<AutoclaimPayload | null>(null);
  const [handle] = useState<AutoclaimModalHandle>(() => {
    const change = (payload: AutoclaimPayload | null) => {
      setAutoclaimModalVisible(payload !== null);
      setShown(payload);
    };
    return { show: change, hide: () => change(null) };
  });

  // A layout effect, so that the handle is registered before the effects of the children run: one
  // of them shows a notice that is waiting.
  useLayoutEffect(() => setAutoclaimModalImperativeRef(handle), [handle]);

  const value = useMemo(() => ({ ...shown, ...handle, visible: shown !== null }), [shown, handle]);
  return <AutoclaimModalContext value={value}>{children}</AutoclaimModalContext>;
}

export function useAutoclaimModal(): AutoclaimModal {
  const modal = useContext(AutoclaimModalContext);
  if (!modal) throw new Error('useAutoclaimModal must be used within AutoclaimModalProvider');
  return modal;
}
