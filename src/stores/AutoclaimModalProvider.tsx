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

/** The notice of tickets that the operator has placed, while it is on the screen. */
export function AutoclaimModalProvider({ children }: { children: ReactNode }) {
  const [shown, setShown] = useState<AutoclaimPayload | null>(null);
  const [handle] = useState<AutoclaimModalHandle>(() => {
    const change = (payload: AutoclaimPayload | null) => {
      setAutoclaimModalVisible(payload !== null);
      setShown(payload);
    };
    return { show: change, hide: () => change(null) };
  });

  // Before the effects of the children, one of which lets a waiting notice through.
  useLayoutEffect(() => {
    setAutoclaimModalImperativeRef(handle);
    return () => setAutoclaimModalImperativeRef(null);
  }, [handle]);

  const value = useMemo(() => ({ ...shown, ...handle, visible: shown !== null }), [shown, handle]);
  return <AutoclaimModalContext value={value}>{children}</AutoclaimModalContext>;
}

export function useAutoclaimModal(): AutoclaimModal {
  const modal = useContext(AutoclaimModalContext);
  if (!modal) throw new Error('useAutoclaimModal must be used within AutoclaimModalProvider');
  return modal;
}
