import { BasicButtonStyles } from '../../../library/buttons/basic_button_styles';
import { ButtonStyles } from '../../../library/buttons/creative_tool_button_styles';
import { StyleSheet } from '../../../library/style/discrete';

// The column keeps its buttons apart with gaps, which can shrink where margins could not.
const styles = StyleSheet.create({ withoutMargins: { marginVertical: 0 } });

/** The props that make an image button one of the tool column's white circles. */
export function toolButtonStyleProps(hasFullScreenTabletAspectRatio: boolean) {
  const isTablet = hasFullScreenTabletAspectRatio;
  return {
    style: [
      ButtonStyles.topLevelButton,
      isTablet ? ButtonStyles.fullScreenTabletTopLevelButtonSize : ButtonStyles.topLevelButtonSize,
      styles.withoutMargins,
    ],
    hoverStyle: BasicButtonStyles.hover,
    activeStyle: BasicButtonStyles.active,
    imageProps: {
      resizeMode: 'contain' as const,
      style: isTablet
        ? ButtonStyles.fullScreenTabletTopLevelButtonIcon
        : ButtonStyles.topLevelButtonIcon,
    },
  };
}
