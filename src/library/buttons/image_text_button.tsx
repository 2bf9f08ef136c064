/*
 * Draws a button whose picture and text colour change together with its status. The parameter
 * defaults fill in the pictures and colours that a caller leaves out, `Button` hands the current
 * status to the render function, and that function picks one pair from a table. The remaining
 * props go to `Button` as they are, with the caller's style placed after the row layout.
 */
import type { ImageProps, ImageSource } from '../primitives/image';
import type { TextProps } from '../primitives/text';
import { Colors } from '../style/colors';
import { StyleSheet } from '../style/discrete';
import { Image } from '../views/image';
import { Spacer } from '../views/spacer';
import { Text } from '../views/text';
import { Button, type ButtonProps, type ButtonStatus } from './button';

const styles = StyleSheet.create({ row: { alignItems: 'center', flexDirection: 'row' } });

export interface ImageTextButtonProps extends Omit<ButtonProps, 'children' | 'ref'> {
  imageSrc: ImageSource;
  imageHoverSrc?: ImageSource;
  /**
   * Falls back on the hover picture, and that one on `imageSrc`. With only `imageSrc` and
   * `imageHoverSrc` given, a pressed button shows the hover picture and a disabled one `imageSrc`.
   * The text colours follow the same chain.
   */
  imageActiveSrc?: ImageSource;
  imageDisabledSrc?: ImageSource;
  /**
   * Has no `source`, because the status decides that.
   */
  imageProps?: Omit<ImageProps, 'source'>;
  /** The gap between picture and text. */
  spacerWidth?: number;
  text: string;
  textColor?: string;
  textHoverColor?: string;
  textActiveColor?: string;
  textDisabledColor?: string;
  /**
   * The status colour is placed after this style, so set colours through the `text...Color` props
   * instead.
   */
  textProps?: TextProps;
}

/** One that only looks disabled keeps its normal picture and text colour, unlike an `ImageButton`. */
export function ImageTextButton({
  imageSrc,
  imageHoverSrc = imageSrc,
  imageActiveSrc = imageHoverSrc,
  imageDisabledSrc = imageSrc,
  imageProps,
  spacerWidth,
  text,
  textColor = Colors.black,
  textHoverColor = textColor,
  textActiveColor = textHoverColor,
  textDisabledColor = textColor,
  textProps,
  style,
  ...props
}: ImageTextButtonProps) {
  // The `Record` type makes the compiler ask for an entry here when `ButtonStatus` gains a value.
  const looks: Record<ButtonStatus, { source: ImageSource; color: string }> = {
    inactive: { source: imageSrc, color: textColor },
    hover: { source: imageHoverSrc, color: textHoverColor },
    active: { source: imageActiveSrc, color: textActiveColor },
    disabled: { source: imageDisabledSrc, color: textDisabledColor },
    looksDisabledButPressable: { source: imageSrc, color: textColor },
  };
  return (
    <Button {...props} style={[styles.row, style]}>
      {(status) => (
        <>
          <Image {...imageProps} source={looks[status].source} />
          {spacerWidth ? <Spacer width={spacerWidth} /> : null}
          <Text {...textProps} style={[textProps?.style, { color: looks[status].color }]}>
            {text}
          </Text>
        </>
      )}
    </Button>
  );
}
