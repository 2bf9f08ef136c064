import type { ImageSource } from '../primitives/image';
import type { StyleValue } from '../primitives/style';
import { Image } from '../views/image';
import { View } from '../views/view';
import { BasicButtonStyles } from './basic_button_styles';
import { ButtonStyles } from './creative_tool_button_styles';

const PICTURE_SHARE = 0.45;

export interface ActionButtonProps {
  /** The diameter. */
  buttonSize: number;
  /** Where the centre lies, in the layer that holds the buttons. */
  position: { x: number; y: number };
  imageSrc: ImageSource;
  imageHoverSrc: ImageSource;
  isHovered?: boolean;
  isActive?: boolean;
  style?: { inactive?: StyleValue; hover?: StyleValue; active?: StyleValue };
}

/** Marks an action on a drawn page. It is only a picture: the button around it takes the press. */
export function ActionButton({
  buttonSize,
  position,
  imageSrc,
  imageHoverSrc,
  isHovered = false,
  isActive = false,
  style,
}: ActionButtonProps) {
  const side = Math.round(buttonSize * PICTURE_SHARE);
  let statusStyle = style?.inactive;
  if (isHovered) statusStyle = [BasicButtonStyles.hover, style?.hover];
  else if (isActive) statusStyle = [BasicButtonStyles.active, style?.active];
  return (
    <View
      style={[
        ButtonStyles.objectButton,
        { width: buttonSize, height: buttonSize, top: position.y, left: position.x },
        statusStyle,
      ]}
    >
      <Image
        resizeMode="contain"
        source={isHovered || isActive ? imageHoverSrc : imageSrc}
        style={{ width: side, height: side }}
      />
    </View>
  );
}
