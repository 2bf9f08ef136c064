/*
 * Renders a dialog with a title, a bar and a percentage. The progress lives in the component and
 * moves on through page events, so the job that sends them needs no reference to the dialog.
 */
import LinearProgress from '@mui/material/LinearProgress';
import Typography from '@mui/material/Typography';
import { useId, useLayoutEffect, useState } from 'react';
import { listenToPageEvent } from '../../library/event_dispatcher';
import { Box } from '../../web_kit/box';
import { Dialog } from '../../web_kit/dialog';
import { GcComponent } from '../../web_kit/gc_component';

const CONTENT_WIDTH = 180;

export interface ProgressAlertProps {
  title: string;
  /** From 0 to 1. */
  startProgress: number;
  /** The page event that brings each new `{ progress }`. */
  updateEventName: string;
}

/** Shows how far a long job has come. The user can't close it: it stays until it is removed. */
export function ProgressAlert({ title, startProgress, updateEventName }: ProgressAlertProps) {
  const titleId = useId();
  // The prop counts at the first render alone; afterwards the events set the value.
  const [progress, setProgress] = useState(startProgress);
  // A layout effect subscribes before the browser paints, so early updates aren't missed. What
  // `listenToPageEvent` returns serves as the cleanup, which also runs when the event name
  // changes.
  useLayoutEffect(
    () =>
      listenToPageEvent(updateEventName, (update: { progress: number }) =>
        setProgress(update.progress),
      ),
    [updateEventName],
  );

  // The fraction becomes a percentage twice: 0.456 puts the bar at 45.6 and the text at "46%
  // Completed". Nothing clamps the value, so senders must stay between 0 and 1.
  return (
    <GcComponent>
      <Dialog open pageTitle={title} aria-labelledby={titleId} data-testid=":progress-alert">
        <Box
          sx={{
            flexDirection: 'column',
            boxSizing: 'content-box',
            width: CONTENT_WIDTH,
            p: 2,
            textAlign: 'center',
          }}
        >
          <LinearProgress
            variant="determinate"
            value={100 * progress}
            aria-labelledby={titleId}
            sx={{ my: 1 }}
          />
          <Typography id={titleId} variant="h6">
            {title}
          </Typography>
          <Typography variant="body1">{Math.round(100 * progress)}% Completed</Typography>
        </Box>
      </Dialog>
    </GcComponent>
  );
}
