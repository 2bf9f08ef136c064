/*
 * Shows four buttons that differ in one prop each, next to a text field that can take the focus.
 * Every button writes its current status as its own text and sends its press, press in, press out
 * and long press to report, so the order of the events can be read there.
 */
import { Button, type ButtonProps } from '../../../src/library/buttons/button';
import { TextInput } from '../../../src/library/input/text_input';
import { Colors } from '../../../src/library/style/colors';
import { StyleSheet } from '../../../src/library/style/discrete';
import { Text } from '../../../src/library/views/text';
import { View } from '../../../src/library/views/view';
import { report } from '../reports';

const styles = StyleSheet.create({
  page: { padding: 40, gap: 40, alignItems: 'flex-start' },
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.primary,
    borderRadius: 8,
    height: 100,
    width: 100,
  },
  hover: { backgroundColor: Colors.primaryDark },
  active: { backgroundColor: Colors.black },
  disabled: { backgroundColor: Colors.mediumDarkGray },
  text: { color: Colors.white, fontWeight: 'bold' },
  field: { borderWidth: 1, borderColor: Colors.border, padding: 8 },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 60 },
});

/**
 * The given props are spread after the defaults, so a caller can replace a style or a handler.
 * Leaving onPress out of the type keeps callers from replacing the report of the press itself.
 */
function Reporting(props: Omit<ButtonProps, 'onPress'>) {
  // The test id doubles as the name in the reports, which tells the four buttons apart.
  const { testID } = props;
  return (
    <Button
      style={styles.button}
      hoverStyle={styles.hover}
      activeStyle={styles.active}
      disabledStyle={styles.disabled}
      onPress={({ pressedBy }) => report(testID, 'press', pressedBy)}
      onPressIn={() => report(testID, 'press in')}
      onPressOut={() => report(testID, 'press out')}
      onLongPress={() => report(testID, 'long press')}
      {...props}
    >
      {(status) => <Text style={styles.text}>{status}</Text>}
    </Button>
  );
}

export default function ButtonShowcase() {
  return (
    <View style={styles.page}>
      <TextInput testID=":field" accessibilityLabel="A text field" style={styles.field} />
      <View style={styles.row}>
        <Reporting testID=":plain" />
        <Reporting testID=":roomy" hitSlop={{ top: 20, right: 20, bottom: 20, left: 20 }} />
        <Reporting testID=":looks-disabled" looksDisabledButPressable />
        <Reporting testID=":is-disabled" isDisabled />
      </View>
    </View>
  );
}
