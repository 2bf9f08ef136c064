/*
 * Runs the recording tools in a browser that denies camera and microphone. In the phone app the
 * refusal is read from the messages sent to the host, and in the web app from an alert on the page
 * itself. After each refusal the test looks for the screen that the child came from.
 */
import { expect, test } from '../posting/visitor';
import { withFakeDevices } from './devices';

test.use(withFakeDevices('deny'));

test('each refusal is explained, and leads back to where the child was', async ({ tool, page }) => {
  // Returns the titles sent since the start, so the expected count grows from one refusal to the
  // next.
  const alerts = async () =>
    (await tool.sent<{ alertTitle: string }>('errorAlertRequested')).map(
      ({ alertTitle }) => alertTitle,
    );
  await tool.open();
  await tool.press(':add-caption', ':add-voice-caption');
  await expect.poll(alerts).toEqual(['Error starting microphone']);
  await expect(page.getByText('Record Voice')).toBeVisible();
  await page.keyboard.press('Escape');

  await tool.press(':add-recording');
  await expect.poll(alerts).toHaveLength(2);
  // The app's own recording was started both times.
  expect(await tool.sent('cancelAudioRecordingRequested')).toHaveLength(2);

  await tool.press(':add-photo-menu', ':add-video');
  // The third title is undefined until its message arrives, which the poll waits out.
  await expect.poll(async () => (await alerts())[2]).toBe('Error starting camera');
  await expect(page.getByTestId(':add-recording')).toBeEnabled();
});

test('the web app says where the microphone is allowed', async ({ visitor, tool, page }) => {
  await visitor.startResponse();
  await tool.press(':more-options-menu', ':add-voice', ':add-voice-caption');
  await expect(page.getByText('Please Allow Access to Microphone')).toBeVisible();
  await visitor.click(':ok-alert-ok-button');
  await expect(page.getByText('Record Voice')).toBeVisible();
});
