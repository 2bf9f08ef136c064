/*
 * Puts the basic building blocks on one scrolling screen: text that wraps or is cut off, input
 * fields, pictures, and activity indicators behind a delay. Most of it is fixed; only the field
 * with many lines has state, holding its text and its height. Presses on the inner text and
 * submitting the one-line field go to report.
 */
import { useState } from 'react';
import { TextInput } from '../../../src/library/input/text_input';
import { Images } from '../../../src/library/pictures/images';
import { ActivityIndicator } from '../../../src/library/status/activity_indicator';
import { Colors } from '../../../src/library/style/colors';
import { Delayed } from '../../../src/library/views/delayed';
import { FlexImage } from '../../../src/library/views/flex_image';
import { Image } from '../../../src/library/views/image';
import { Screen } from '../../../src/library/views/screen';
import { ScrollView } from '../../../src/library/views/scroll_view';
import { Text } from '../../../src/library/views/text';
import { View } from '../../../src/library/views/view';
import { report } from '../reports';

/**
 * Shared by texts, fields and pictures. Where it stands first in a style array, the entry after it
 * adds the size that belongs to that one element.
 */
const box = { borderWidth: 1, borderColor: Colors.border, padding: 8 };
/**
 * The long compound word has no space to break at, so in the box of width 200 it tests breaking
 * inside a word as well as between words. The same text is shown in full, with one line and with
 * two.
 */
const LONG =
  'A text that is longer than the room it has, with Donaudampfschifffahrtsgesellschaft. ';

export default function BaseComponentsShowcase() {
  // Begins with two lines, so the field has to grow right at the start and not only after typing.
  const [text, setText] = useState('A field that grows\nwith its lines');
  // The field's height is fed back from its own content: onContentSizeChange reports a size, and
  // its height becomes the style's height on the next render. Zero holds only until the first
  // report.
  const [height, setHeight] = useState(0);
  return (
    <Screen>
      <ScrollView style={{ padding: 16, gap: 16 }}>
        <View style={[box, { width: 200, gap: 8 }]}>
          <Text>{LONG}</Text>
          <Text numberOfLines={1}>{LONG}</Text>
          <Text numberOfLines={2}>{LONG}</Text>
          <Text selectable={false}>
            Not to be selected, <Text onPress={() => report('text pressed')}>but pressed</Text>.
          </Text>
        </View>
        <TextInput
          testID=":one-line"
          accessibilityLabel="One line"
          placeholder="One line"
          style={box}
          onSubmitEditing={() => report('submitted')}
        />
        <TextInput
          testID=":many-lines"
          accessibilityLabel="Many lines"
          multiline
          value={text}
          style={[box, { height }]}
          onChangeText={setText}
          onContentSizeChange={(size) => setHeight(size.height)}
        />
        <View style={{ flexDirection: 'row', gap: 16 }}>
          {(['cover', 'contain'] as const).map((resizeMode) => (
            <Image
              key={resizeMode}
              accessibilityLabel={resizeMode}
              resizeMode={resizeMode}
              source={Images.Graphics.draw_plus_voice}
              style={[box, { width: 70, height: 70, borderRadius: 20 }]}
            />
          ))}
        </View>
        <FlexImage
          aspectRatio={1809 / 576}
          source={Images.Graphics.draw_plus_voice}
          style={{ width: '50%' }}
        />
        <Delayed delay={350}>
          <View style={{ alignItems: 'center', flexDirection: 'row', gap: 16 }}>
            <ActivityIndicator />
            <ActivityIndicator size="large" color={Colors.red} />
            <ActivityIndicator size={60} />
          </View>
        </Delayed>
      </ScrollView>
    </Screen>
  );
}
