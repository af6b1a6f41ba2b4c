import { createContext, type ReactNode, useContext, useMemo } from 'react';

import { theme, type Theme } from '../config/theme';
import { useUIStore } from './UIStore';

interface ThemeContextValue {
  theme: Theme;
  isDark: boolean;
}

const ThemeContext = createContext<ThemeContextValue | null>(null);

export function ThemeProvider({ children }: { children: ReactNode }) {
  const isDark = useUIStore().theme === 'dark';
  const value = useMemo(() => ({ theme, isDark }), [isDark]);
  return <ThemeContext value={value}>{children}</ThemeContext>;
}

export function useTheme(): ThemeContextValue {
  const value = useContext(ThemeContext);
  if (!value) throw new Error('useTheme must be used within a ThemeProvider');
  return value;
}
