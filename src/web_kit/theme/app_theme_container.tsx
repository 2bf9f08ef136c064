/*
 * Provides the theme of the app's store to its children, following each change of it.
 */
import { ThemeProvider } from '@mui/material/styles';
import type { ReactNode } from 'react';
import { useAppTheme } from './app_theme';

export function AppThemeContainer({ children }: { children?: ReactNode }) {
  const [{ theme }] = useAppTheme();
  return <ThemeProvider theme={theme}>{children}</ThemeProvider>;
}
