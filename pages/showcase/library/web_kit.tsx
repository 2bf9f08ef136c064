/*
 * Puts the web kit's buttons, form controls, avatars, chat bubbles, menu and overlays on one page,
 * inside the theme and the alert provider. Four small components hold most of the groups, and only
 * Layers keeps state of its own. Usage events take a separate path: a tracking listener, added
 * when the module loads, hands them to report, where the callbacks of the alerts end up too.
 */
import CssBaseline from '@mui/material/CssBaseline';
import DialogActions from '@mui/material/DialogActions';
import DialogContent from '@mui/material/DialogContent';
import DialogTitle from '@mui/material/DialogTitle';
import FormControlLabel from '@mui/material/FormControlLabel';
import MenuList from '@mui/material/MenuList';
import Paper from '@mui/material/Paper';
import TextField from '@mui/material/TextField';
import Typography from '@mui/material/Typography';
import { useState } from 'react';
import { addTrackingListener, trackApp } from '../../../src/services/analytics/tracking';
import { ApiError } from '../../../src/services/rest/api_error';
import { AlertProvider } from '../../../src/web_kit/alerts/alert_provider';
import { useAlert } from '../../../src/web_kit/alerts/use_alert';
import { Box } from '../../../src/web_kit/box';
import { ChatBubbleCard } from '../../../src/web_kit/chat_bubble_card';
import { CircularProgress } from '../../../src/web_kit/circular_progress';
import { CoreButton } from '../../../src/web_kit/controls/core_button';
import { CoreButtonBase } from '../../../src/web_kit/controls/core_button_base';
import { CoreCardActionArea } from '../../../src/web_kit/controls/core_card_action_area';
import { CoreCheckbox } from '../../../src/web_kit/controls/core_checkbox';
import { CoreRadio } from '../../../src/web_kit/controls/core_radio';
import { CoreSwitch } from '../../../src/web_kit/controls/core_switch';
import { IconButton } from '../../../src/web_kit/controls/icon_button';
import { MenuItem } from '../../../src/web_kit/controls/menu_item';
import { Dialog } from '../../../src/web_kit/dialog';
import { LabeledAvatar } from '../../../src/web_kit/labeled_avatar';
import { LoadingScreen } from '../../../src/web_kit/loading_screen';
import { AppThemeContainer } from '../../../src/web_kit/theme/app_theme_container';
import { report } from '../reports';

// Runs once, when the module is first loaded and so before anything here is rendered. Inside a
// component it could add a further listener at each render and report the same event several
// times.
addTrackingListener((eventType, properties) => report('event', eventType, properties));

/**
 * Made once and shared, so that the error alert has an ApiError to present without any request
 * having failed. Title and message are given as keys, not as finished text.
 */
const failure = new ApiError('refused', {
  suggestedAction: 'retry',
  uiTitle: { key: 'clientNetworkErrorTitle' },
  uiMessage: { key: 'clientNetworkErrorMessage' },
});

/**
 * Only some of the buttons carry an instrument, so both kinds can be compared in the reported
 * events. The href holds just a fragment, so a press on that button does not leave the page.
 */
function Buttons() {
  return (
    <Box sx={{ gap: 1, flexWrap: 'wrap', alignItems: 'center' }}>
      <CoreButton instrument="send">Text</CoreButton>
      <CoreButton variant="contained" instrument="send">
        Contained
      </CoreButton>
      <CoreButton variant="contained" color="secondary">
        Secondary
      </CoreButton>
      <CoreButton variant="outlined">Outlined</CoreButton>
      <CoreButton disabled variant="contained">
        Disabled
      </CoreButton>
      <CoreButton to="#/route">Route</CoreButton>
      <CoreButton href="#address">Address</CoreButton>
      <CoreButtonBase instrument="pressBase">Plain</CoreButtonBase>
      <IconButton aria-label="Close" instrument="close">
        ✕
      </IconButton>
    </Box>
  );
}

/**
 * The checkbox, radio and switches are uncontrolled: defaultChecked gives the starting value and
 * the control keeps later changes itself, so no state is needed here. The switches have no text
 * beside them, so each gets its accessible name as an aria-label, passed through slotProps to the
 * input element.
 */
function Choices() {
  return (
    <Box sx={{ gap: 2, flexWrap: 'wrap', alignItems: 'center' }}>
      <FormControlLabel control={<CoreCheckbox defaultChecked />} label="Checkbox" />
      <FormControlLabel control={<CoreRadio defaultChecked />} label="Radio" />
      <CoreSwitch instrument="mute" slotProps={{ input: { 'aria-label': 'Off' } }} />
      <CoreSwitch defaultChecked slotProps={{ input: { 'aria-label': 'On' } }} />
      <CoreSwitch
        defaultChecked
        color="secondary"
        slotProps={{ input: { 'aria-label': 'Green' } }}
      />
      <CoreSwitch disabled slotProps={{ input: { 'aria-label': 'Disabled' } }} />
      <CoreSwitch disabled defaultChecked slotProps={{ input: { 'aria-label': 'Disabled, on' } }} />
      <CoreSwitch
        defaultChecked
        useUpdatedStyling={false}
        slotProps={{ input: { 'aria-label': 'Plain' } }}
      />
      <CircularProgress size={24} debugMessage="feed" />
      <TextField label="Name" placeholder="Placeholder" size="small" />
    </Box>
  );
}

/**
 * The avatar appears once with a label and once with altText in its place, the bubble once without
 * and once with fromMe. The Paper around the action area sets the card's width to 160.
 */
function People() {
  return (
    <Box sx={{ gap: 2, alignItems: 'center' }}>
      <LabeledAvatar label="Ada Lovelace">AL</LabeledAvatar>
      <LabeledAvatar altText="Without a label">B</LabeledAvatar>
      <Box sx={{ flexDirection: 'column', gap: 1 }}>
        <ChatBubbleCard>
          <Box sx={{ padding: 1 }}>Did you water the beans?</Box>
        </ChatBubbleCard>
        <ChatBubbleCard fromMe>
          <Box sx={{ padding: 1 }}>Yes, twice!</Box>
        </ChatBubbleCard>
      </Box>
      <Paper sx={{ width: 160 }}>
        <CoreCardActionArea instrument="openCard" sx={{ padding: 2 }}>
          A card
        </CoreCardActionArea>
      </Paper>
    </Box>
  );
}

function Layers() {
  const alerts = useAlert();
  // Names the layer that is open, "dialog" or "loading", and is empty for neither. With one string
  // for both, they can't be open at the same time. The alerts are not recorded here, as they are
  // opened through the alerts object.
  const [shown, show] = useState('');
  const close = () => show('');
  // Each key does three jobs: it is the button's text, its React key and, after a colon, its test
  // id, so "dialog" is found as ":dialog". Renaming a key therefore changes what a script has to
  // look for.
  const layers: Record<string, () => void> = {
    dialog: () => show('dialog'),
    loading: () => {
      show('loading');
      // LoadingScreen gets no callback that could close it, so a timer takes it away after one
      // second.
      setTimeout(close, 1000);
    },
    // The two callbacks can be told apart in the reports: one notes "retry", the other "closed"
    // with the flag that it was given.
    error: () =>
      alerts.presentApiError(
        'userAction',
        failure,
        () => report('retry'),
        (isRetried) => report('closed', isRetried),
      ),
    // Confirming only leaves a report; no attachment is touched.
    confirm: () =>
      alerts.presentConfirmationAlert('Delete this attachment?', () => report('delete'), 'Delete'),
    offline: () => alerts.presentOfflineErrorAlert(),
  };
  // LoadingScreen is mounted only while it is shown, whereas Dialog is rendered throughout and
  // told by its open prop. The dialog's own onClose and the Close button both end in the same
  // close, which empties the state.
  return (
    <Box sx={{ gap: 1, flexWrap: 'wrap' }}>
      {Object.entries(layers).map(([name, open]) => (
        <CoreButton key={name} data-testid={`:${name}`} variant="outlined" onClick={open}>
          {name}
        </CoreButton>
      ))}
      {shown === 'loading' && <LoadingScreen debugMessage="showcase" />}
      <Dialog
        open={shown === 'dialog'}
        fullWidth
        maxWidth="sm"
        pageTitle="A dialog"
        onClose={close}
      >
        <DialogTitle>A dialog</DialogTitle>
        <DialogContent>It closes by a press beside it and by Escape.</DialogContent>
        <DialogActions>
          <CoreButton onClick={close}>Close</CoreButton>
        </DialogActions>
      </Dialog>
    </Box>
  );
}

/** Every control of the web kit, with the usage events that it records. */
const WebKitShowcase = trackApp(
  'showcase',
  'web',
)(function WebKitShowcase() {
  // Layers calls useAlert, so it stays within AlertProvider, and everything stays within the
  // theme.
  return (
    <AppThemeContainer>
      <CssBaseline />
      <AlertProvider>
        <Box sx={{ flexDirection: 'column', gap: 2, padding: 2 }}>
          <Typography variant="h4">Heading 4</Typography>
          <Typography variant="h6">Heading 6</Typography>
          <Buttons />
          <Choices />
          <People />
          <Paper sx={{ width: 220 }}>
            <MenuList>
              <MenuItem instrument="editPost">Edit</MenuItem>
              <MenuItem selected>Copy & Edit</MenuItem>
              <MenuItem disabled>Delete</MenuItem>
            </MenuList>
          </Paper>
          <Layers />
        </Box>
      </AlertProvider>
    </AppThemeContainer>
  );
});

export default WebKitShowcase;
