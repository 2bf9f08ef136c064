/*
 * Shown in place of the error boundary's children once a failure is final: a message, a button for
 * feedback and a picture. The event id comes from the boundary and goes on unchanged to the
 * feedback dialog, which sends it with the user's words. The back key can only leave the app from
 * here, and only when the key's handler is told that it may.
 */
import Container from '@mui/material/Container';
import Typography from '@mui/material/Typography';
import { useState } from 'react';
import { ServiceSettings } from '../../../bridge/service_settings';
import { useBackKey } from '../../../library/back_key';
import { CoreButton } from '../../../web_kit/controls/core_button';
import { AppThemeContainer } from '../../../web_kit/theme/app_theme_container';
import { leaveApp } from '../routes/use_host_back_key';
import { FeedbackDialog } from './feedback_dialog';

/** Its texts are not translated: the translations may be what failed. */
export function ErrorScreen({ eventId }: { eventId?: string }) {
  // Closing unmounts the dialog, and the typed text goes with it, so opening it again starts with
  // an empty field.
  const [isReporting, setReporting] = useState(false);
  // Turns false when the picture fails to load, and nothing turns it back: the message and the
  // button then stand without it.
  const [hasPicture, setHasPicture] = useState(true);
  // No other screen of the page will show again.
  useBackKey((mayLeaveApp) => mayLeaveApp && leaveApp());
  return (
    <AppThemeContainer>
      <Container
        maxWidth="md"
        sx={{ display: 'flex', flexDirection: 'column', alignItems: 'center', gap: 3, paddingY: 4 }}
      >
        <Typography
          role="alert"
          sx={{
            padding: 2,
            borderRadius: 1,
            backgroundColor: 'error.main',
            color: 'error.contrastText',
          }}
        >
          Uh oh. Something went wrong.
        </Typography>
        <CoreButton
          variant="contained"
          data-testid=":reportFeedbackButton"
          instrument="clickReportFeedback"
          onClick={() => setReporting(true)}
        >
          Report Feedback
        </CoreButton>
        {hasPicture && (
          <img
            alt="fail"
            src={`${ServiceSettings.staticFilesOrigin}/errors/500.png`}
            style={{ height: '50vh', maxWidth: '100%', objectFit: 'contain' }}
            onError={() => setHasPicture(false)}
          />
        )}
      </Container>
      {isReporting && <FeedbackDialog eventId={eventId} onClose={() => setReporting(false)} />}
    </AppThemeContainer>
  );
}
