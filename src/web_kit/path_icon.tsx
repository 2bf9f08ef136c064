import SvgIcon, { type SvgIconProps } from '@mui/material/SvgIcon';

/** An icon of the kit, drawn from one of the paths of `@mdi/js`. */
export function PathIcon({ path, ...props }: Omit<SvgIconProps, 'path'> & { path: string }) {
  return (
    <SvgIcon {...props}>
      <path d={path} />
    </SvgIcon>
  );
}
