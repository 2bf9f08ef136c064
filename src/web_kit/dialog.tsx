import MuiDialog, { type DialogProps as MuiDialogProps } from '@mui/material/Dialog';
import { useMemo } from 'react';
import { zIndexOnTop } from '../library/layers';
import { usePageTitle } from './page_title';

export interface DialogProps extends MuiDialogProps {
  /** The page's title while the dialog is open. */
  pageTitle?: string;
}

export function Dialog({ pageTitle, style, ...props }: DialogProps) {
  usePageTitle(props.open ? pageTitle : undefined);
  const zIndex = useMemo(() => (props.open ? zIndexOnTop() : undefined), [props.open]);
  return <MuiDialog {...props} style={{ zIndex, ...style }} />;
}
