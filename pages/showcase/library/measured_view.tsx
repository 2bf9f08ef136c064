import { Colors } from '../../../src/library/style/colors';
import { MeasuredView } from '../../../src/library/views/measured';
import { View } from '../../../src/library/views/view';
import { report } from '../reports';

/** A box that is drawn twice as large as it is laid out, with a measured one inside. */
export default function MeasuredViewShowcase() {
  return (
    <View
      style={{
        backgroundColor: Colors.lightGray,
        height: 100,
        left: 50,
        position: 'absolute',
        top: 300,
        transform: [{ scale: 2 }],
        transformOrigin: 'top left',
        width: 100,
      }}
    >
      <MeasuredView
        style={{
          backgroundColor: Colors.primary,
          height: 30,
          left: 20,
          position: 'absolute',
          top: 10,
          width: 30,
        }}
        onMeasure={(dimensions) => report('measured', dimensions)}
      />
    </View>
  );
}
