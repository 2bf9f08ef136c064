import type { Theme } from '@mui/material/styles';

/** Lets what lies behind the page be seen, such as the phone's camera. */
export function transparentBackgroundTheme(theme: Theme): Theme {
  const background = { ...theme.palette.background, default: 'rgba(0, 0, 0, 0)' };
  return { ...theme, palette: { ...theme.palette, background } };
}
