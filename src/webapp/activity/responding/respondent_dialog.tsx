/*
 * Asks for the name of a respondent and, where `onSignIn` is given, offers the sign-in as the
 * other way. The typed name is the only state. It goes up through `onName` when the form is
 * submitted, and the parent then ends any other sign-in and starts the response. The dialog does
 * not close itself: it is there for as long as the parent finds that a name is needed.
 */
import DialogActions from '@mui/material/DialogActions';
import DialogContent from '@mui/material/DialogContent';
import DialogContentText from '@mui/material/DialogContentText';
import DialogTitle from '@mui/material/DialogTitle';
import Divider from '@mui/material/Divider';
import TextField from '@mui/material/TextField';
import { type FormEvent, useState } from 'react';
import { useTranslation } from '../../../services/texts/i18n';
import { CoreButton } from '../../../web_kit/controls/core_button';
import { Dialog } from '../../../web_kit/dialog';

/**
 * The two variants differ in title and in the size of the name field, 24 beside the sign-in and 36
 * alone. `as const` keeps the keys as literal types, not plain strings.
 */
const WITH_SIGN_IN = {
  titleKey: 'respondToActivityNotSignedInTitle',
  titleId: 'sign-in-dialog-title',
  fontSize: 24,
} as const;
const NAME_ONLY = {
  titleKey: 'respondToActivityEnterNameTitle',
  titleId: 'name-dialog-title',
  fontSize: 36,
} as const;

interface RespondentDialogProps {
  /** Given for the activity of a class, whose pupils have a way to sign in. */
  onSignIn?(): void;
  /**
   * Gets the text as it was typed, and is not called while the field is empty.
   */
  onName(name: string): void;
}

/** Asks who is about to respond. It can't be closed without an answer. */
export function RespondentDialog({ onSignIn, onName }: RespondentDialogProps) {
  const { t } = useTranslation('creativeTools');
  const [name, setName] = useState('');
  // The variant can change between two openings: after a response has started the parent no longer
  // passes `onSignIn`, so a name asked for again over a drawing comes without the sign-in.
  const { titleKey, titleId, fontSize } = onSignIn ? WITH_SIGN_IN : NAME_ONLY;
  const placeholder = t('respondToActivityNameFieldPlaceholder');

  function submit(event: FormEvent) {
    // Without this the browser would send the form itself and load the page anew.
    event.preventDefault();
    if (name) onName(name);
  }

  // The Enter key and the Done button both end in the form's `onSubmit`, so the name has one way
  // out. The title's id is also given to the dialog, which lets screen readers announce it by that
  // title.
  return (
    <Dialog open fullWidth maxWidth="sm" pageTitle={t(titleKey)} aria-labelledby={titleId}>
      <form onSubmit={submit}>
        <DialogTitle id={titleId}>{t(titleKey)}</DialogTitle>
        <DialogContent>
          {onSignIn && (
            <>
              <CoreButton
                fullWidth
                variant="contained"
                size="large"
                data-testid=":respondSignInButton"
                instrument={false}
                onClick={() => onSignIn()}
              >
                {t('respondToActivitySignInButtonTitle')}
              </CoreButton>
              <Divider sx={{ marginY: 2.5 }} />
              <DialogContentText>{t('respondToActivitySignInOrEnterNameText')}</DialogContentText>
            </>
          )}
          <TextField
            autoFocus
            fullWidth
            variant="standard"
            margin="dense"
            placeholder={placeholder}
            value={name}
            slotProps={{
              input: { sx: { fontSize } },
              htmlInput: { 'aria-label': placeholder, 'data-testid': ':respondentNameField' },
            }}
            onChange={({ target }) => setName(target.value)}
          />
        </DialogContent>
        <DialogActions>
          <CoreButton
            type="submit"
            size="large"
            data-testid=":respondentNameDoneButton"
            instrument="finishEnterName"
            disabled={!name}
          >
            {t('respondToActivityDoneButton')}
          </CoreButton>
        </DialogActions>
      </form>
    </Dialog>
  );
}
