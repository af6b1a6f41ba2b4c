import { useFocusEffect } from '@react-navigation/native';
import { createContext, type ReactNode, useCallback, useContext, useMemo, useState } from 'react';

interface TabBarVisibility {
  isTabBarVisible: boolean;
  hideTabBar(): void;
  showTabBar(): void;
}

const TabBarVisibilityContext = createContext<TabBarVisibility | null>(null);

export function TabBarVisibilityProvider({ children }: { children: ReactNode }) {
  const [isTabBarVisible, setVisible] = useState(true);
  const [actions] = useState(() => ({
    hideTabBar: () => setVisible(false),
    showTabBar: () => setVisible(true),
  }));
  const value = useMemo(() => ({ isTabBarVisible, ...actions }), [isTabBarVisible, actions]);
  return <TabBarVisibilityContext value={value}>{children}</TabBarVisibilityContext>;
}

export function useTabBarVisibility(): TabBarVisibility {
  const store = useContext(TabBarVisibilityContext);
  if (!store) throw new Error('useTabBarVisibility must be used within TabBarVisibilityProvider');
  return store;
}

/**
 * Hides the tab bar while the calling screen has the focus. A message can open another tab, which
 * leaves the screen mounted.
 */
export function useHideTabBar(): void {
  const { hideTabBar, showTabBar } = useTabBarVisibility();
  useFocusEffect(
    useCallback(() => {
      hideTabBar();
      return showTabBar;
    }, [hideTabBar, showTabBar]),
  );
}
