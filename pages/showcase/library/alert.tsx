/*
 * Shows a button for each entry of CALLS. A press opens that alert, and the answer or the failure
 * of its promise goes to report under the entry's name.
 */
import { Button } from '../../../src/library/buttons/button';
import { Alert } from '../../../src/library/dialogs/alert';
import { Text } from '../../../src/library/views/text';
import { View } from '../../../src/library/views/view';
import { report } from '../reports';

/**
 * The blank line and the tag are there to show what an alert does with line breaks and markup in a
 * message.
 */
const LONG =
  'holiday.mov is large. It can take a while to upload.\n\nYou can go on <b>working</b> meanwhile.';

const CALLS = {
  confirm: () =>
    Alert.confirm('Large Files are Slow to Upload', LONG, {
      confirmLabel: 'Continue uploading',
      cancelLabel: 'Skip this file',
    }),
  danger: () =>
    Alert.danger('Delete Page?', 'Are you sure you want to delete this page?', {
      confirmLabel: 'Delete',
    }),
  ok: () => Alert.ok('Max page limit reached', 'You can have 50 pages.', undefined, true),
  error: () =>
    Alert.error('Video not supported on this device or browser.', undefined, new Error('E1')),
};

/** With "&page=messaging" in the address the alerts are those of that page. */
export default function AlertShowcase() {
  return (
    <View style={{ padding: 20, gap: 20 }}>
      {Object.entries(CALLS).map(([name, call]) => (
        <Button
          key={name}
          testID={`:${name}`}
          onPress={() => {
            // Only null or undefined is reported as "closed"; an answer of false is passed on as
            // false, which || would have hidden.
            call().then(
              (answer) => report(name, answer ?? 'closed'),
              () => report(name, 'failed'),
            );
          }}
        >
          <Text>{name}</Text>
        </Button>
      ))}
    </View>
  );
}
