/*
 * Shows an error as a rounded, shadowed pill around `ErrorWithIcon`. An absolutely positioned
 * container spans the full width and centres the pill, which grows with its text up to that width.
 */
import type { StyleValue } from '../primitives/style';
import { Colors } from '../style/colors';
import { StyleSheet } from '../style/discrete';
import { View } from '../views/view';
import { ErrorWithIcon } from './error_with_icon';

const styles = StyleSheet.create({
  container: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    position: 'absolute',
    width: '100%',
  },
  content: {
    backgroundColor: Colors.white,
    borderRadius: 100,
    maxWidth: '100%',
    shadowColor: Colors.transparentBlack30,
    shadowRadius: 5,
  },
});

export interface ErrorPillProps {
  error: string;
  /** Places the pill in the area that it lies over. */
  containerStyle?: StyleValue;
  contentStyle?: StyleValue;
  textStyle?: StyleValue;
}

/**
 * Each caller style follows the built-in one in its list, so it wins wherever both set the same
 * property.
 */
export function ErrorPill({ error, containerStyle, contentStyle, textStyle }: ErrorPillProps) {
  return (
    <View style={[styles.container, containerStyle]}>
      <ErrorWithIcon error={error} style={[styles.content, contentStyle]} textStyle={textStyle} />
    </View>
  );
}
