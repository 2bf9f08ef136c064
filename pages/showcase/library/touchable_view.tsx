/*
 * Turns presses and drags on a strip into a share from 0 to 1, drawn as the filled part of the
 * strip, and lets a choice of three colours set the fill. Start and move run the same handler, so
 * a press alone already moves the fill. The end of a gesture is only reported and leaves the share
 * as it was.
 */
import { useState } from 'react';
import { ButtonSelect, ButtonSelectOption } from '../../../src/library/buttons/button_select';
import { clamp } from '../../../src/library/clamp';
import { TouchableView } from '../../../src/library/input/touchable_view';
import { Colors } from '../../../src/library/style/colors';
import { Text } from '../../../src/library/views/text';
import { View } from '../../../src/library/views/view';
import { report } from '../reports';

/** A strip to press and drag on, and a choice of what it is filled with. */
export default function TouchableViewShowcase() {
  const [share, setShare] = useState(0.5);
  const [color, setColor] = useState<string>(Colors.primary);
  const width = 300;
  // The 40 is the padding of the outer View and must change with it, or the fill no longer ends
  // under the finger. A press at x0 = 190 gives (190 - 40) / 300 = 0.5; a drag of 210 from there
  // gives 1.2, which is held at 1 so that the fill can't outgrow the strip.
  const follow = (_event: unknown, { x0, dx }: { x0: number; dx: number }) =>
    setShare(clamp((x0 + dx - 40) / width, 0, 1));
  return (
    <View style={{ alignItems: 'flex-start', gap: 30, padding: 40 }}>
      <TouchableView
        accessibilityLabel="Strip"
        style={{ backgroundColor: Colors.lightGray, height: 40, width }}
        onTouchStart={follow}
        onTouchMove={follow}
        onTouchEnd={(_event, gesture, completed) => report('end', gesture, completed)}
      >
        <View style={{ backgroundColor: color, height: 40, width: share * width }} />
      </TouchableView>
      <ButtonSelect
        testID=":color-select"
        accessibilityLabel="Colour"
        style={{ gap: 10 }}
        value={color}
        onChange={setColor}
      >
        {[Colors.primary, Colors.green, Colors.red].map((value) => (
          <ButtonSelectOption
            key={value}
            value={value}
            testID=":color-option"
            accessibilityLabel={value}
            activeStyle={{ borderColor: Colors.black }}
            style={{
              backgroundColor: value,
              borderColor: 'transparent',
              borderWidth: 3,
              padding: 8,
            }}
          >
            <Text style={{ color: Colors.white }}>{value}</Text>
          </ButtonSelectOption>
        ))}
      </ButtonSelect>
    </View>
  );
}
