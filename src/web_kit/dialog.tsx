import MuiDialog, { type DialogProps as MuiDialogProps } from '@mui/material/Dialog';
import { usePageTitle } from './page_title';

export interface DialogProps extends MuiDialogProps {
  /** The page's title while the dialog is open. */
  pageTitle?: string;
}

export function Dialog({ pageTitle, ...props }: DialogProps) {
  usePageTitle(props.open ? pageTitle : undefined);
  return <MuiDialog {...props} />;
}
