import useMediaQuery from '@mui/material/useMediaQuery';

/** Whether the window has room for two panes side by side. */
export function useIsWide(): boolean {
  return useMediaQuery((theme) => theme.breakpoints.up('sm'), { noSsr: true });
}
