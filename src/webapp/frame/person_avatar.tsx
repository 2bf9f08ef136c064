/*
 * Shows a person's photo and name through `LabeledAvatar`, and copes with a person who isn't known
 * yet.
 */
import type { ComponentProps } from 'react';
import { LabeledAvatar } from '../../web_kit/labeled_avatar';
import type { PersonRecord } from '../session/auth/records';

interface PersonAvatarProps extends ComponentProps<typeof LabeledAvatar> {
  /**
   * Only these two fields are needed, so a partial record will do.
   */
  person?: Pick<PersonRecord, 'display_name' | 'profile_photo_url'>;
  /** Leaves out the name that a tap shows. */
  imageOnly?: boolean;
}

export function PersonAvatar({ person, imageOnly = false, ...props }: PersonAvatarProps) {
  const name = person?.display_name;
  // The alternative text stays even when `imageOnly` drops the label. The remaining props are
  // spread last, so a caller's own `src` or `label` wins.
  return (
    <LabeledAvatar
      label={imageOnly ? undefined : name}
      altText={name}
      src={person?.profile_photo_url}
      {...props}
    />
  );
}
