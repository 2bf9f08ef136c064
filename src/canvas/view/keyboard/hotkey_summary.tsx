/*
 * Shows the keyboard shortcuts in a dialog, as one table with a body for each group. The dialog
 * owns the id of the heading and hands it down, so that the heading inside the table names the
 * dialog. Its close button, its onClose and the toggle key all end in removeModal, and the owner
 * then has to unmount it.
 */
import DialogContent from '@mui/material/DialogContent';
import Table from '@mui/material/Table';
import TableBody from '@mui/material/TableBody';
import TableCell from '@mui/material/TableCell';
import TableHead from '@mui/material/TableHead';
import TableRow from '@mui/material/TableRow';
import Typography from '@mui/material/Typography';
import { useId } from 'react';
import { Environment } from '../../../bridge/environment';
import { Hotkeys } from '../../../library/input/hotkeys';
import { useFeatureFlag } from '../../../services/containers/feature_flags_container';
import { CloseDialogButton } from '../../../web_kit/controls/close_dialog_button';
import { Dialog } from '../../../web_kit/dialog';
import { GcComponent } from '../../../web_kit/gc_component';
import { allShortcuts, SHORTCUT_GROUPS } from './all_shortcuts';

/**
 * On a screen 360 pixels wide the minimum is 296 pixels, and from 464 pixels on it stays at 400.
 */
const CONTENT_SIZE = {
  maxHeight: 600,
  width: { xs: '100%', md: 600 },
  // The dialog keeps 32 pixels from each edge, and a phone has less than 400 between them.
  minWidth: 'min(400px, 100vw - 64px)',
  paddingTop: 0,
  paddingX: { xs: 1, sm: 3 },
  boxSizing: 'border-box',
};

interface HotkeySummaryDialogProps {
  /** The key that opened the dialog closes it too. */
  toggleKey: string;
  removeModal(): void;
}

export function HotkeySummaryDialog({ toggleKey, removeModal }: HotkeySummaryDialogProps) {
  // The same id has to reach both aria-labelledby and the heading, or the dialog loses its
  // accessible name.
  const titleId = useId();
  return (
    <GcComponent>
      <Dialog
        open
        pageTitle="Orvane keyboard shortcuts"
        aria-labelledby={titleId}
        onClose={() => removeModal()}
      >
        <Hotkeys keyName={toggleKey} onKeyDown={() => removeModal()} />
        <CloseDialogButton onClose={removeModal} />
        <DialogContent data-testid=":hotkey-summary" tabIndex={0} sx={CONTENT_SIZE}>
          <HotkeySummary titleId={titleId} />
        </DialogContent>
      </Dialog>
    </GcComponent>
  );
}

function HotkeySummary({ titleId }: { titleId?: string }) {
  // Without the flag the row for the size lock is left out. The filter compares object identity,
  // so the groups must hold the very object of allShortcuts and not a copy. Titles, and names
  // within a group, serve as React keys and have to be unique.
  const canLockSize = useFeatureFlag('enableLockSize');
  return (
    <Table size="small">
      <TableHead>
        <TableRow>
          <TableCell colSpan={2}>
            <Typography id={titleId} variant="h5" component="h2">
              Keyboard Shortcuts
            </Typography>
          </TableCell>
        </TableRow>
      </TableHead>
      {SHORTCUT_GROUPS.map(({ title, shortcuts }) => (
        <TableBody key={title}>
          <TableRow>
            <TableCell colSpan={2} sx={{ paddingTop: 3 }}>
              <Typography variant="h6" component="h3">
                {title}
              </Typography>
            </TableCell>
          </TableRow>
          {shortcuts
            .filter((shortcut) => canLockSize || shortcut !== allShortcuts.lockSize)
            .map(({ name, macOS, pc }) => (
              <TableRow key={name}>
                <TableCell>{name}</TableCell>
                <TableCell>{Environment.isMacDevice ? macOS : pc}</TableCell>
              </TableRow>
            ))}
        </TableBody>
      ))}
    </Table>
  );
}
