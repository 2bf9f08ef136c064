/*
 * Lists the person's classes as large outlined links in a centered column. The caller decides
 * through `pathOf` where each one leads, so the same list can serve different screens.
 */
import { Box } from '../../web_kit/box';
import { CoreButton } from '../../web_kit/controls/core_button';
import { useClasses } from '../session/auth/use_auth';

/** A link for each class that the person may act in. */
export function ClassLinks({ pathOf }: { pathOf(classId: string): string }) {
  // `pathOf` runs for each class in every render, so it must be free of side effects.
  return (
    <Box sx={{ flexDirection: 'column', gap: 1, maxWidth: 'sm', marginX: 'auto', padding: 2 }}>
      {useClasses().map(({ class_id, name }) => (
        <CoreButton
          key={class_id}
          variant="outlined"
          size="large"
          data-testid=":pickClassLink"
          sx={{ minHeight: 52, fontSize: 18, textAlign: 'center' }}
          to={pathOf(class_id)}
        >
          {name}
        </CoreButton>
      ))}
    </Box>
  );
}
