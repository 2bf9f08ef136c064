/*
 * MUI's dialog fitted into the kit's layers: while open it sets the page title, lies above what
 * was open before and answers the back key. Its children get its element through the layer
 * context.
 */
import MuiDialog, { type DialogProps as MuiDialogProps } from '@mui/material/Dialog';
import { useMemo, useRef } from 'react';
import { useBackKey } from '../library/back_key';
import { LayerContext, zIndexOnTop } from '../library/layers';
import { usePageTitle } from './page_title';

export interface DialogProps extends MuiDialogProps {
  /** The page's title while the dialog is open. */
  pageTitle?: string;
}

export function Dialog({ pageTitle, style, children, ...props }: DialogProps) {
  const layer = useRef<HTMLDivElement>(null);
  usePageTitle(props.open ? pageTitle : undefined);
  const zIndex = useMemo(() => (props.open ? zIndexOnTop() : undefined), [props.open]);
  const { open, onClose } = props;
  // Back reports the same reason as Escape. Without `onClose` the dialog does not take the key.
  useBackKey(() => onClose?.({}, 'escapeKeyDown'), open && onClose !== undefined, layer);
  return (
    <MuiDialog ref={layer} {...props} style={{ zIndex, ...style }}>
      <LayerContext value={layer}>{children}</LayerContext>
    </MuiDialog>
  );
}
