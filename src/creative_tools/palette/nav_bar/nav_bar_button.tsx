/*
 * Wraps `ImageButton` for the top bar, picking its picture and styles by the foreground motif.
 */
import { ImageButton, type ImageButtonProps } from '../../../library/buttons/image_button';
import {
  type ForegroundMotif,
  NavBarButtonStyles,
  navBarButtonStyleProps,
} from '../../../library/buttons/nav_bar_button_styles';
import type { ImageSource } from '../../../library/primitives/image';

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
  // The motif's props follow the caller's and win where both set the same one. The caller's
  // `style` is handed to `navBarButtonStyleProps`, so it is not lost.
  return (
    <ImageButton
      {...props}
      {...navBarButtonStyleProps(foregroundMotif, style)}
      imageSrc={icons[foregroundMotif]}
      imageDisabledSrc={icons.disabled}
      imageProps={{ resizeMode: 'contain', style: NavBarButtonStyles.icon }}
    />
  );
}
