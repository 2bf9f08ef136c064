/*
 * Shows two carousels: one with three coloured pages and one with a single item, for the case
 * where there is nowhere to go. The first is controlled from here, as goToIndex sets the state
 * that comes back as currentIndex.
 */
import { useState } from 'react';
import { Carousel } from '../../../src/library/navigation/carousel';
import { Colors } from '../../../src/library/style/colors';
import { Text } from '../../../src/library/views/text';
import { View } from '../../../src/library/views/view';

const COLORS = [Colors.lightBlue, Colors.fadedGreen, Colors.fadedYellow];

/** With "&page=messaging" in the address it looks as in a plain browser. */
export default function CarouselShowcase() {
  const [index, setIndex] = useState(0);
  // Inside renderItem, index is the item being drawn and hides the state of the same name.
  return (
    <View style={{ gap: 40, padding: 20 }}>
      <Carousel
        items={COLORS}
        currentIndex={index}
        goToIndex={setIndex}
        showPagingDots
        animatePagingButtons
        renderItem={({ items, index }) => (
          <View
            style={{
              alignItems: 'center',
              backgroundColor: items[index],
              height: 300,
              justifyContent: 'center',
            }}
          >
            <Text>Page {index + 1}</Text>
          </View>
        )}
      />
      <Carousel
        items={['alone']}
        currentIndex={0}
        goToIndex={() => {}}
        showPagingDots
        renderItem={({ items }) => <Text>{items[0]}</Text>}
      />
    </View>
  );
}
