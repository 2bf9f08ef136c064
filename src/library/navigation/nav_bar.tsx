import { Children, type ReactElement, type ReactNode } from 'react';
import { nameOfComponent } from '../../services/containers/component_name';
import { checkProps } from '../library_prop_types';
import { BLINK } from '../primitives/animations';
import { ProgressBar } from '../status/progress_bar';
import { Colors } from '../style/colors';
import { StyleSheet } from '../style/discrete';
import { View } from '../views/view';

/** The bar's height by size class. */
export const NavBarDimensionConstants = { small: 45, medium: 55, large: 60 };

const styles = StyleSheet.create({
  container: {
    width: '100%',
    small: { height: NavBarDimensionConstants.small },
    medium: { height: NavBarDimensionConstants.medium },
    large: { height: NavBarDimensionConstants.large },
  },
  navBar: {
    alignItems: 'center',
    flex: 1,
    flexDirection: 'row',
    paddingHorizontal: 16,
    // Over the progress bar, which would cut off what goes around a button.
    zIndex: 1,
    small: { paddingHorizontal: 8 },
  },
  // The sides share what room is left, and give way with the gaps in them where there is too little.
  navBarLeft: { alignItems: 'center', flexDirection: 'row', flexGrow: 1, flexShrink: 1 },
  navBarRight: {
    alignItems: 'center',
    flexDirection: 'row',
    flexGrow: 1,
    flexShrink: 1,
    justifyContent: 'flex-end',
  },
});

interface RegionProps {
  children?: ReactNode;
}

const Left = ({ children }: RegionProps) => <View style={styles.navBarLeft}>{children}</View>;
const Center = ({ children }: RegionProps) => <View>{children}</View>;

interface RightProps extends RegionProps {
  /** Where room is short, only the left side gives way. */
  keepsWidth?: boolean;
}

const Right = ({ children, keepsWidth }: RightProps) => (
  <View style={[styles.navBarRight, keepsWidth && { flexShrink: 0 }]}>{children}</View>
);

export interface NavBarProps {
  color: string;
  /** `NavBar.Left`, `NavBar.Center` and `NavBar.Right`. */
  children?: ReactNode;
  /** From 0 to 1. The progress bar is there whenever this is. */
  progress?: number | null;
  progressColor?: string;
  progressBackgroundColor?: string;
  isProgressBarFlashing?: boolean;
}

/** The coloured bar across the top of a screen. */
export const NavBar = Object.assign(
  function NavBar({
    color,
    children,
    progress,
    progressColor,
    progressBackgroundColor,
    isProgressBarFlashing = false,
  }: NavBarProps) {
    if (import.meta.env.DEV) checkProps('NavBar', { children }, { children: checkRegions });
    return (
      <View testID=":nav-bar" style={[styles.container, { backgroundColor: color }]}>
        <View style={styles.navBar}>{children}</View>
        {progress !== undefined && progress !== null && (
          <ProgressBar
            progress={progress}
            fillColor={progressBackgroundColor}
            progressColor={isProgressBarFlashing ? Colors.white : progressColor}
            style={isProgressBarFlashing && BLINK}
          />
        )}
      </View>
    );
  },
  { Left, Center, Right },
);

function checkRegions({ children }: { [name: string]: ReactNode }): Error | null {
  const types = Children.toArray(children).map((child) => (child as ReactElement).type);
  const wrong = types.find((type) => type !== Left && type !== Center && type !== Right);
  return wrong === undefined
    ? null
    : new Error(
        `NavBar children must be one of the following values: [NavBar.Left, NavBar.Right, NavBar.Center] but was instead: ${nameOfComponent(wrong)}`,
      );
}
