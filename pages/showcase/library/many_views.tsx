/*
 * Fills a screen with 2000 small views and measures what drawing them costs. Profilers count the
 * redraws under three ids, and the counts go to report in batches.
 */
import { Profiler, useEffect } from 'react';
import { Button } from '../../../src/library/buttons/button';
import { Colors } from '../../../src/library/style/colors';
import { StyleSheet } from '../../../src/library/style/discrete';
import { Screen } from '../../../src/library/views/screen';
import { Text } from '../../../src/library/views/text';
import { View } from '../../../src/library/views/view';
import { report } from '../reports';

const styles = StyleSheet.create({
  wall: { flexDirection: 'row', flexWrap: 'wrap' },
  plain: { backgroundColor: Colors.lightGray, width: 30 },
  sized: {
    backgroundColor: Colors.fadedYellow,
    width: 30,
    small: { backgroundColor: Colors.fadedGreen },
  },
  button: { padding: 10 },
});

/**
 * Counts of the batch under way; empty means that no timer is running.
 */
let redrawn = new Map<string, number>();

/** React counts renders in development builds only. */
function count(id: string) {
  // The first redraw of a batch starts the timer, and later ones only add to the map. If each
  // profiler calls once on mounting, the report says button 1, sized 1000 and plain 1000, as even
  // numbers are sized and odd ones plain.
  if (redrawn.size === 0) {
    setTimeout(() => {
      report('redrawn', Object.fromEntries(redrawn));
      // A fresh map lets the next redraw start a new timer.
      redrawn = new Map();
    }, 50);
  }
  redrawn.set(id, (redrawn.get(id) ?? 0) + 1);
}

/**
 * Taken when the module runs, so loading its imports is not in the measured time.
 */
const startedAt = performance.now();

/** Half of the views have a size variant. Resize the window, press the button, and see what is redrawn. */
export default function ManyViewsShowcase() {
  useEffect(() => {
    requestAnimationFrame(() => report('first drawn after', performance.now() - startedAt, 'ms'));
  }, []);
  return (
    <Screen>
      <Profiler id="button" onRender={count}>
        <Button testID=":press" style={styles.button} onPress={() => report('press')}>
          {(status) => <Text>{status}</Text>}
        </Button>
      </Profiler>
      <View style={styles.wall}>
        {[...Array(2000).keys()].map((number) => (
          <Profiler key={number} id={number % 2 ? 'plain' : 'sized'} onRender={count}>
            <View style={number % 2 ? styles.plain : styles.sized}>
              <Text>{number}</Text>
            </View>
          </Profiler>
        ))}
      </View>
    </Screen>
  );
}
