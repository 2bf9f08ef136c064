/*
 * Lays out an icon and a bold error text in a centred row. Icon and text each have small, medium
 * and large sizes, and the caller can restyle the row, the icon and the text separately.
 */
import { Images } from '../pictures/images';
import type { ImageSource } from '../primitives/image';
import type { StyleValue } from '../primitives/style';
import { StyleSheet } from '../style/discrete';
import { squares } from '../style/squares';
import { Image } from '../views/image';
import { Text } from '../views/text';
import { View } from '../views/view';

/**
 * `minWidth: 0` lets the text shrink below its natural minimum inside the row, so a long word does
 * not force the row wider.
 */
const styles = StyleSheet.create({
  content: {
    alignItems: 'center',
    display: 'flex',
    flexDirection: 'row',
    justifyContent: 'center',
    padding: 8,
  },
  icon: squares({ small: 15, medium: 18, large: 22 }),
  text: {
    fontWeight: 'bold',
    marginHorizontal: 5,
    minWidth: 0,
    textAlign: 'center',
    small: { fontSize: 12 },
    medium: { fontSize: 14 },
    large: { fontSize: 16 },
  },
});

export interface ErrorWithIconProps {
  error: string;
  icon?: ImageSource;
  style?: StyleValue;
  textStyle?: StyleValue;
  iconStyle?: StyleValue;
}

/**
 * The exclamation icon stands in only when `icon` is undefined.
 */
export function ErrorWithIcon({
  error,
  icon = Images.Icons.error_exclamation,
  style,
  textStyle,
  iconStyle,
}: ErrorWithIconProps) {
  return (
    <View style={[styles.content, style]}>
      <Image source={icon} style={[styles.icon, iconStyle]} />
      <Text style={[styles.text, textStyle]}>{error}</Text>
    </View>
  );
}
