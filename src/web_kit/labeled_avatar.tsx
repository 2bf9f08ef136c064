/*
 * An avatar that shows its label in a tooltip when tapped, or stands alone when it has none.
 */
import Avatar, { type AvatarProps } from '@mui/material/Avatar';
import { TapTooltip } from './controls/tap_tooltip';

interface LabeledAvatarProps extends AvatarProps {
  /** Shown by a tap on the avatar. */
  label?: string;
  altText?: string;
  constrainSize?: boolean;
}

export function LabeledAvatar({
  label,
  altText,
  constrainSize = true,
  ...props
}: LabeledAvatarProps) {
  // An empty `altText` also falls back to the label. An `alt` or `title` among the props overrides
  // both.
  const description = altText || label;
  const avatar = <Avatar alt={description} title={description} {...props} />;
  return (
    <div style={{ maxWidth: constrainSize ? 100 : undefined }}>
      {label ? <TapTooltip title={label}>{avatar}</TapTooltip> : avatar}
    </div>
  );
}
