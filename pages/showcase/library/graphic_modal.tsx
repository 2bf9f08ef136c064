/*
 * Shows a button for each entry of DIALOGS, and a press opens that graphic modal. What happens is
 * reported from two places: the dialog's own buttons report in their onPress, and the promise from
 * opening it reports its value once it resolves.
 */
import { Button } from '../../../src/library/buttons/button';
import { GraphicModal } from '../../../src/library/dialogs/graphic_modal';
import { Images } from '../../../src/library/pictures/images';
import { Text } from '../../../src/library/views/text';
import { View } from '../../../src/library/views/view';
import { report } from '../reports';

const { Graphics, Icons } = Images;

/**
 * The keys serve as button text and, after a colon, as test ids. The entries are functions, so no
 * dialog opens before its button is pressed.
 */
const DIALOGS = {
  'two-buttons': () =>
    GraphicModal.show(
      'Re-Record Your Kelvora?',
      Graphics.screen_recording_option,
      'Do you want to re-record or start a new recording?',
      {
        text: 'Start New Recording',
        iconSource: Icons.microphone_white,
        testID: ':start-new-recording',
        onPress: () => report('new recording'),
      },
      {
        text: 'Re-Record',
        iconSource: Icons.re_record_black,
        testID: ':re-record',
        onPress: () => report('re-record'),
      },
    ),
  danger: () =>
    GraphicModal.danger(
      'Delete 2 Pages?',
      Graphics.delete_post,
      'Are you sure you want to delete 2 pages of work and start over?',
      {
        text: 'Delete and Start Over',
        iconSource: Icons.delete_white,
        testID: ':delete-post',
        onPress: () => report('delete'),
      },
    ),
  'title-below': () =>
    GraphicModal.show(
      'Recording Added to New Page',
      Graphics.recording_page_zip_up,
      'Your multipage recording was added to a new page. The rest of your work is still on the following pages.',
      { text: '', testID: '', onPress: () => {} },
      undefined,
      true,
      true,
    ),
};

export default function GraphicModalShowcase() {
  return (
    <View style={{ padding: 20, gap: 20 }}>
      {Object.entries(DIALOGS).map(([name, open]) => (
        <Button
          key={name}
          testID={`:${name}`}
          onPress={() => {
            // String() turns a missing value into the word "undefined" or "null", so the report
            // always has something to show.
            open().then((value) => report('closed', String(value)));
          }}
        >
          <Text>{name}</Text>
        </Button>
      ))}
    </View>
  );
}
