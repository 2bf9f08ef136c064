/*
 * Draws a checkbox for each class role and reports the new selection to the parent, which holds
 * the state. The boxes keep a fixed order, while the array of roles keeps the order in which they
 * were chosen.
 */
import { mdiCheckboxBlankOutline, mdiCheckboxMarked } from '@mdi/js';
import { useTranslation } from '../../../../services/texts/i18n';
import { Box } from '../../../../web_kit/box';
import { CoreButtonBase } from '../../../../web_kit/controls/core_button_base';
import { PathIcon } from '../../../../web_kit/path_icon';
import type { ClassRole } from '../../../core/records';
import { CLASS_ROLE_NAME_KEYS } from '../class_role_names';

/**
 * String keys come in the order in which they are written: teachers, family members, students. The
 * cast is needed because `Object.keys` is typed as plain strings.
 */
const ROLES = Object.keys(CLASS_ROLE_NAME_KEYS) as ClassRole[];

interface AudienceChoicesProps {
  /** In the order of choosing. */
  roles: ClassRole[];
  /**
   * Affects only the colour of the icons; clicks are reported either way.
   */
  isReady: boolean;
  /**
   * Gets the whole new selection: with STUDENT and TEACHER chosen, clicking STUDENT reports only
   * TEACHER, and clicking it again puts it last.
   */
  onChange(roles: ClassRole[]): void;
}

export function AudienceChoices({ roles, isReady, onChange }: AudienceChoicesProps) {
  const { t } = useTranslation('messaging');
  return (
    <Box sx={{ flexDirection: { xs: 'column', sm: 'row' }, columnGap: 3, px: 1 }}>
      {ROLES.map((role) => {
        const wasChecked = roles.includes(role);
        return (
          <CoreButtonBase
            key={role}
            role="checkbox"
            aria-checked={wasChecked}
            data-testid=":audienceChoice"
            instrument="clickSelectAudienceCheckbox"
            eventProperties={{ role, wasChecked }}
            sx={CHOICE}
            onClick={() =>
              onChange(wasChecked ? roles.filter((other) => other !== role) : [...roles, role])
            }
          >
            {/* Only the picture of a checkbox: the whole choice is the control. */}
            <PathIcon
              path={wasChecked ? mdiCheckboxMarked : mdiCheckboxBlankOutline}
              color={!isReady ? 'disabled' : wasChecked ? 'primary' : 'action'}
              sx={{ m: '9px' }}
            />
            {t(CLASS_ROLE_NAME_KEYS[role])}
          </CoreButtonBase>
        );
      })}
    </Box>
  );
}

/**
 * May stand below the component, since it is read only on rendering, after the module has run.
 */
const CHOICE = { justifyContent: 'flex-start', pr: 1.5, borderRadius: 1, typography: 'body1' };
