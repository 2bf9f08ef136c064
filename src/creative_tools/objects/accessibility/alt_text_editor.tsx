/*
 * Edits whether screen readers are told of an object, and with what text. Both values are copied
 * into local state when the editor mounts, and each change goes to that state and to the owner in
 * the same event. The kind of object only picks the wording.
 */
import FormControlLabel from '@mui/material/FormControlLabel';
import TextField from '@mui/material/TextField';
import Typography from '@mui/material/Typography';
import { useState } from 'react';
import { ServiceSettings } from '../../../bridge/service_settings';
import { useTranslation } from '../../../services/texts/i18n';
import { CoreCheckbox } from '../../../web_kit/controls/core_checkbox';
import type { ObjectKind } from './object_kind';
import { OutsideLink } from './outside_link';

/** How the keys of the texts end. */
const TEXT_SUFFIXES = {
  image: 'Image',
  orvaneVideo: 'Video',
  textbox: 'Label',
  shape: 'Shape',
  other: 'Other',
} as const satisfies Record<ObjectKind, string>;

interface AltTextEditorProps {
  /** Like `altText`, only what the editor starts with. */
  isAccessible: boolean;
  /**
   * Null and undefined both show as an empty field.
   */
  altText?: string | null;
  objectType: ObjectKind;
  onUpdateIsAccessible(isAccessible: boolean): void;
  onUpdateAltText(text: string): void;
}

export function AltTextEditor({
  isAccessible,
  altText,
  objectType,
  onUpdateIsAccessible,
  onUpdateAltText,
}: AltTextEditorProps) {
  const { t } = useTranslation('accessibility');
  // A later change of the props doesn't reach these two states; showing another object takes a
  // fresh mount.
  const [isChecked, setIsChecked] = useState(isAccessible);
  const [text, setText] = useState(altText ?? '');
  // For a 'textbox' the suffix is 'Label', so the texts are `isAccessibleCheckboxLabel` and
  // `altTextFieldPlaceholderLabel`. Each suffix needs both keys among the translations.
  const suffix = TEXT_SUFFIXES[objectType];
  return (
    <>
      <FormControlLabel
        label={t(`isAccessibleCheckbox${suffix}`)}
        control={
          <CoreCheckbox
            data-testid=":is-accessible-checkbox"
            checked={isChecked}
            onChange={({ target }) => {
              // Clearing the box disables the text field but keeps its text, here and with the
              // owner.
              setIsChecked(target.checked);
              onUpdateIsAccessible(target.checked);
            }}
          />
        }
      />
      <TextField
        data-testid=":alt-text-field"
        variant="outlined"
        fullWidth
        multiline
        rows={4}
        label={t(`altTextFieldPlaceholder${suffix}`)}
        disabled={!isChecked}
        value={text}
        onChange={({ target }) => {
          // Reports the whole text at each keystroke, an empty one included.
          setText(target.value);
          onUpdateAltText(target.value);
        }}
      />
      <Typography variant="caption">
        {t('altTextHelpText')}{' '}
        <OutsideLink data-testid=":alt-text-help" href={ServiceSettings.altTextArticle}>
          {t('altTextHelpLink')}
        </OutsideLink>
      </Typography>
    </>
  );
}
