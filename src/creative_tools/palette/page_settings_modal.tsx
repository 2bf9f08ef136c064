/*
 * Shows a dialog in which the user picks the page's size, and hands every change to the parent. A
 * local copy of the settings drives the select, so it shows the new choice without waiting for the
 * parent. The dialog stays open after a choice; closing goes through removeModal.
 */
import DialogContent from '@mui/material/DialogContent';
import TextField from '@mui/material/TextField';
import Typography from '@mui/material/Typography';
import { useState } from 'react';
import { useFeatureFlag } from '../../services/containers/feature_flags_container';
import { Box } from '../../web_kit/box';
import { CloseDialogButton } from '../../web_kit/controls/close_dialog_button';
import { MenuItem } from '../../web_kit/controls/menu_item';
import { Dialog } from '../../web_kit/dialog';
import { GcComponent } from '../../web_kit/gc_component';

/** Stored with a page. Fields that are not known here are kept. */
export interface PageSettings {
  /** Width over height; 0 or nothing for a page that takes the screen's shape. */
  fixedAspectRatio?: number;
  /**
   * Lets unknown stored fields pass the type check, so that chooseRatio can carry them along.
   */
  [field: string]: unknown;
}

/** Stored pages are compared with these very numbers, so they stay rounded. */
const PAGE_SIZES = [
  { text: 'Freeform', ratio: 0 },
  { text: 'Computer (16:9)', ratio: 1.7778 },
  { text: 'Tablet (4:3)', ratio: 1.3333 },
];

export interface PageSettingsModalProps {
  initialPageSettings: PageSettings;
  onChangePageSettings: (pageSettings: PageSettings) => void;
  removeModal: () => void;
}

/** Every choice is applied at once. It brings the web kit with it: import it lazily. */
export function PageSettingsModal({
  initialPageSettings,
  onChangePageSettings,
  removeModal,
}: PageSettingsModalProps) {
  // The prop is read on the first render only. A later change of initialPageSettings does not
  // reach a dialog that is already open.
  const [settings, setSettings] = useState(initialPageSettings);
  // With another flag value the dialog still opens, but without the select.
  const isSizeEditable = useFeatureFlag('canvas-aspect-ratio-behavior') === 'editable';
  // The match is exact: 1.7778 finds the Computer entry, while 16 / 9 unrounded finds none and
  // leaves the select blank. A missing ratio counts as 0, which is Freeform.
  const chosen = PAGE_SIZES.find(({ ratio }) => ratio === (settings.fixedAspectRatio ?? 0));

  const chooseRatio = (fixedAspectRatio: number) => {
    // The spread comes first so that the new ratio wins and the other fields survive. Freeform is
    // stored as 0; the field is not removed.
    const changed = { ...settings, fixedAspectRatio };
    setSettings(changed);
    // Takes the new object, since settings still holds the old one until the next render.
    onChangePageSettings(changed);
  };

  return (
    <GcComponent>
      <Dialog
        open
        pageTitle="Page Settings"
        aria-labelledby="page-settings-title"
        onClose={() => removeModal()}
        slotProps={{ paper: { sx: { mx: 2 } } }}
      >
        <CloseDialogButton onClose={removeModal} />
        <DialogContent sx={{ pt: 0, px: { xs: 0, md: 3 } }}>
          <Box
            sx={{
              flexDirection: 'column',
              minWidth: 280,
              p: 2,
              width: { xs: '100%', md: 480 },
              boxSizing: 'border-box',
            }}
          >
            <Typography id="page-settings-title" variant="h5" component="h2" align="center">
              Page Settings
            </Typography>
            <Box sx={{ p: 4 }}>
              {isSizeEditable && (
                <TextField
                  select
                  fullWidth
                  label="Page Size"
                  data-testid=":page-size-select"
                  value={chosen?.ratio ?? ''}
                  onChange={({ target }) => chooseRatio(Number(target.value))}
                >
                  {PAGE_SIZES.map(({ text, ratio }) => (
                    <MenuItem key={ratio} value={ratio} instrument={false}>
                      {text}
                    </MenuItem>
                  ))}
                </TextField>
              )}
            </Box>
          </Box>
        </DialogContent>
      </Dialog>
    </GcComponent>
  );
}
