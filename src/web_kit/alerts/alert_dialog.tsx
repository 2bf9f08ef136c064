/*
 * Draws one alert as a small dialog with a title, an optional message and a row of buttons. It
 * keeps no open state of its own: the owner takes it away once `onClose` is called. A dismissal
 * such as Escape passes no id, while a button runs its own handler and then passes its id.
 */
import DialogActions from '@mui/material/DialogActions';
import DialogContent from '@mui/material/DialogContent';
import DialogContentText from '@mui/material/DialogContentText';
import DialogTitle from '@mui/material/DialogTitle';
import { useId } from 'react';
import { useTranslation } from '../../services/texts/i18n';
import { CoreButton } from '../controls/core_button';
import { Dialog } from '../dialog';
import type { AlertRecord } from './use_alert';

interface AlertDialogProps {
  alert: AlertRecord;
  onClose(buttonId?: string): void;
}

export function AlertDialog({ alert, onClose }: AlertDialogProps) {
  const { t } = useTranslation('common');
  const messageId = useId();
  // An empty title falls back too, which `??` would let through.
  const title = alert.title || 'Error';
  // An empty list stays empty, without "OK". Labels are the React keys below, so those of one
  // alert must differ.
  const buttons = alert.actionButtons ?? [{ label: t('okButtonTitle'), color: 'primary' }];
  return (
    <Dialog
      open
      fullWidth
      maxWidth="sm"
      pageTitle={title}
      aria-describedby={alert.message ? messageId : undefined}
      // Errors can hold addresses and names of files.
      sx={{ overflowWrap: 'anywhere' }}
      onClose={() => onClose()}
    >
      <DialogTitle>{title}</DialogTitle>
      {alert.message && (
        <DialogContent>
          <DialogContentText id={messageId} sx={{ whiteSpace: 'pre-line' }}>
            {alert.message}
          </DialogContentText>
        </DialogContent>
      )}
      <DialogActions>
        {buttons.map(({ id, label, color, onClick }) => (
          <CoreButton
            key={label}
            data-testid={`:${id ?? 'ok'}AlertButton`}
            color={color}
            instrument="clickAlertButton"
            eventProperties={{ label }}
            onClick={() => {
              // The handler goes first, as the provider's `close` reads what `logout` or `goBack`
              // has just marked.
              onClick?.();
              onClose(id);
            }}
          >
            {label}
          </CoreButton>
        ))}
      </DialogActions>
    </Dialog>
  );
}
