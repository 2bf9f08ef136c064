/*
 * Collects a comment and sends it with the id of the error report. The stage goes from writing to
 * sending, and then the dialog either closes or shows a failure and lets the user send again. The
 * text stays in the state meanwhile, so a second try needs no retyping.
 */
import DialogActions from '@mui/material/DialogActions';
import DialogContent from '@mui/material/DialogContent';
import DialogTitle from '@mui/material/DialogTitle';
import FormHelperText from '@mui/material/FormHelperText';
import OutlinedInput from '@mui/material/OutlinedInput';
import { useState } from 'react';
import { CoreButton } from '../../../web_kit/controls/core_button';
import { Dialog } from '../../../web_kit/dialog';
import { sendFeedback } from './error_reporting';

const QUESTION = 'What happened?';

interface FeedbackDialogProps {
  /**
   * Its presence doesn't prove that the report was sent: an id is made even when sampling drops
   * the report. If undefined, it is left out of the JSON.
   */
  eventId?: string;
  onClose(): void;
}

/** Lets the user add their own words to an error report. */
export function FeedbackDialog({ eventId, onClose }: FeedbackDialogProps) {
  const [comments, setComments] = useState('');
  // Send is disabled during 'sending', so that a double click makes one request.
  const [stage, setStage] = useState<'writing' | 'sending' | 'failed'>('writing');

  async function send() {
    setStage('sending');
    // A refused or failed request comes back as false, not as an exception, so this needs no
    // catch.
    if (await sendFeedback(eventId, comments)) onClose();
    else setStage('failed');
  }

  return (
    <Dialog open fullWidth maxWidth="sm" onClose={onClose}>
      <DialogTitle>{QUESTION}</DialogTitle>
      <DialogContent>
        <OutlinedInput
          autoFocus
          fullWidth
          multiline
          minRows={4}
          value={comments}
          inputProps={{ 'aria-label': QUESTION, 'data-testid': ':feedbackInput' }}
          onChange={(event) => setComments(event.target.value)}
        />
        {stage === 'failed' && (
          <FormHelperText error role="alert">
            Your feedback could not be sent. Please try again.
          </FormHelperText>
        )}
      </DialogContent>
      <DialogActions>
        <CoreButton data-testid=":cancelFeedbackButton" onClick={onClose}>
          Cancel
        </CoreButton>
        <CoreButton
          data-testid=":sendFeedbackButton"
          disabled={stage === 'sending' || !comments.trim()}
          onClick={send}
        >
          Send
        </CoreButton>
      </DialogActions>
    </Dialog>
  );
}
