import { ImageButton, type ImageButtonProps } from '../../../library/buttons/image_button';
import { NavBarButtonStyles } from '../../../library/buttons/nav_bar_button_styles';
import type { ImageSource } from '../../../library/primitives/image';
import type { StyleValue } from '../../../library/primitives/style';

/** "light" is for a dark bar. */
export type ForegroundMotif = 'light' | 'dark';

/** The styles of a button of the bar by status, with `own` on top of each. */
export function navBarButtonLooks(motif: ForegroundMotif | undefined, own?: StyleValue) {
  const styles = NavBarButtonStyles;
  const isLight = motif === 'light';
  return {
    style: [isLight ? styles.defaultLight : styles.default, own],
    hoverStyle: [isLight ? styles.hoverLight : styles.hover, own],
    activeStyle: [isLight ? styles.activeLight : styles.active, own],
    disabledStyle: [isLight ? styles.disabledLight : styles.disabled, own],
  };
}

export interface NavBarButtonProps extends Omit<ImageButtonProps, 'imageSrc'> {
  icons: Record<ForegroundMotif | 'disabled', ImageSource>;
  foregroundMotif?: ForegroundMotif;
}

export function NavBarButton({
  icons,
  foregroundMotif = 'dark',
  style,
  ...props
}: NavBarButtonProps) {
  return (
    <ImageButton
      {...props}
      {...navBarButtonLooks(foregroundMotif, style)}
      imageSrc={icons[foregroundMotif]}
      imageDisabledSrc={icons.disabled}
      imageProps={{ resizeMode: 'contain', style: NavBarButtonStyles.icon }}
    />
  );
}
