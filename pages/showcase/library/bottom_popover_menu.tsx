/*
 * Opens a bottom sheet from a button and lets the caption be edited in it. The sheet is mounted
 * only while isOpen is true, and a click outside it is what closes it here. Pressing the record
 * button inside reports the press and leaves the sheet open.
 */
import { useState } from 'react';
import { Button } from '../../../src/library/buttons/button';
import { BottomPopoverMenu } from '../../../src/library/dialogs/bottom_popover_menu';
import { ExpandableTextInput } from '../../../src/library/input/expandable_text_input';
import { Text } from '../../../src/library/views/text';
import { View } from '../../../src/library/views/view';
import { report } from '../reports';

/** The sheet with a caption field, as the creative tool asks for a page's caption. */
export default function BottomPopoverMenuShowcase() {
  const [isOpen, setIsOpen] = useState(false);
  // Kept out here and not in the sheet, so the text outlives the sheet's unmounting, shows on the
  // button and is filled in again at the next opening.
  const [caption, setCaption] = useState('A caption');
  return (
    <View style={{ height: '100vh', padding: 20 }}>
      <Button testID=":open" onPress={() => setIsOpen(true)}>
        <Text>Caption: {caption}</Text>
      </Button>
      {isOpen && (
        <BottomPopoverMenu
          onOutsideClick={({ type }) => {
            // Reports the type of the event that closed the sheet, which tells apart the ways of
            // clicking outside.
            report('closed by', type);
            setIsOpen(false);
          }}
        >
          <View style={{ alignItems: 'center', gap: 15, padding: 20 }}>
            <Button testID=":record" onPress={() => report('record')}>
              <Text>Record a voice caption</Text>
            </Button>
            <ExpandableTextInput
              testID=":add-text-caption"
              accessibilityLabel="Caption"
              placeholder="Add a caption..."
              textcaption={caption}
              maxheight={300}
              onChangeText={setCaption}
              style={{ borderWidth: 1, padding: 8, width: '80%' }}
            />
          </View>
        </BottomPopoverMenu>
      )}
    </View>
  );
}
