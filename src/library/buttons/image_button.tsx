import type { ImageProps, ImageSource } from '../primitives/image';
import type { StyleValue } from '../primitives/style';
import { Image } from '../views/image';
import { View } from '../views/view';
import { Button, type ButtonProps, type ButtonStatus } from './button';

export interface ImageButtonProps extends Omit<ButtonProps, 'children'> {
  imageSrc: ImageSource;
  /** Without one of its own, a hovered button shows `imageSrc`, a pressed one the hover picture. */
  imageHoverSrc?: ImageSource;
  imageActiveSrc?: ImageSource;
  imageDisabledSrc?: ImageSource;
  imageProps?: Omit<ImageProps, 'source'>;
  /**
   * Makes the button itself a margin that takes presses. An inner box wears the other styles then, one
   * at a time: each must be complete.
   */
  paddingStyle?: StyleValue;
}

export function ImageButton({
  imageSrc,
  imageHoverSrc = imageSrc,
  imageActiveSrc = imageHoverSrc,
  imageDisabledSrc = imageSrc,
  imageProps,
  paddingStyle,
  style,
  hoverStyle,
  activeStyle,
  disabledStyle,
  ...props
}: ImageButtonProps) {
  const sources: Record<ButtonStatus, ImageSource> = {
    inactive: imageSrc,
    hover: imageHoverSrc,
    active: imageActiveSrc,
    disabled: imageDisabledSrc,
    looksDisabledButPressable: imageDisabledSrc,
  };
  const picture = (status: ButtonStatus) => <Image {...imageProps} source={sources[status]} />;
  if (!paddingStyle) {
    return (
      <Button {...props} {...{ style, hoverStyle, activeStyle, disabledStyle }}>
        {picture}
      </Button>
    );
  }
  const boxStyles: Record<ButtonStatus, StyleValue> = {
    inactive: style,
    hover: hoverStyle,
    active: activeStyle,
    disabled: disabledStyle,
    looksDisabledButPressable: disabledStyle,
  };
  return (
    <Button {...props} style={paddingStyle}>
      {(status) => <View style={boxStyles[status]}>{picture(status)}</View>}
    </Button>
  );
}
