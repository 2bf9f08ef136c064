/*
 * Puts the choice of a tool and the tool itself on two nested routes. A choice is tracked,
 * translated to a tool name and pushed as one more path segment; the second route then matches,
 * and `CreativeTools` reads the name from it. Apart from the title, the props go on to the tool.
 */
import type { ReactNode } from 'react';
import { CREATIVE_TOOL } from '../../creative_tools/screen/creative_tool';
import { Screen } from '../../library/views/screen';
import { trackScreen, useTracking } from '../../services/analytics/tracking';
import { useTranslation } from '../../services/texts/i18n';
import { Box } from '../../web_kit/box';
import { usePageTitle } from '../../web_kit/page_title';
import { AppNavBar, AppNavBarSpacer } from '../frame/app_nav_bar';
import { useClassId } from '../frame/use_class_id';
import { NestedRoute, useHistory } from '../session/routes/router';
import { joinPath } from '../session/routes/url_utils';
import { ClosableDialogTitle } from '../widgets/closable_dialog_title';
import { CreativeToolChooser, type PostMakingType } from './chooser/creative_tool_chooser';
import { CreativeTools } from './creative_tools';
import type { CreativeToolsProps } from './creative_tools_props';

/**
 * The record covers the whole union, so the compiler asks for an entry for each choice. The values
 * become path segments, and `CreativeTools` has to recognise them.
 */
const TOOL_FOR_CHOICE: Record<PostMakingType, string> = {
  collection: CREATIVE_TOOL.DRAWING_TOOL,
  image: CREATIVE_TOOL.PHOTO_CAMERA,
  video: CREATIVE_TOOL.VIDEO_CAMERA,
  link: CREATIVE_TOOL.LINK,
  text: CREATIVE_TOOL.NOTE,
  upload_file: CREATIVE_TOOL.UPLOAD,
};

/**
 * `post` is left out because this page only begins new posts; `EditPostPage` renders
 * `CreativeTools` directly.
 */
interface CreativeToolsPageProps extends Omit<CreativeToolsProps, 'post'> {
  title?: string;
}

/**
 * The chooser at the path of the route around it, and the chosen tool one segment further. Given
 * `onExit`, it is a dialog's content: the chooser then has a way out, and no way to other screens.
 */
export const CreativeToolsPage = trackScreen('creativeTools')(function CreativeToolsPage({
  title: givenTitle,
  ...props
}: CreativeToolsPageProps) {
  const { t } = useTranslation('creativeTools');
  // Stands in when the props name no class. If both are missing, a "class" destination makes
  // `destinationOf` throw.
  const currentClassId = useClassId();
  const title = givenTitle ?? t('creativeToolsPageTitle');
  usePageTitle(title);
  return (
    <Screen>
      <NestedRoute exact pathSuffix="">
        <Chooser>
          {props.onExit ? (
            <ClosableDialogTitle title={title} onClose={props.onExit} />
          ) : (
            <>
              <AppNavBar />
              <AppNavBarSpacer />
            </>
          )}
        </Chooser>
      </NestedRoute>
      <NestedRoute pathSuffix="/:creativeTool">
        <CreativeTools {...props} classId={props.classId ?? currentClassId} />
      </NestedRoute>
    </Screen>
  );
});

function Chooser({ children }: { children: ReactNode }) {
  const { trackEvent } = useTracking();
  const history = useHistory();

  function choose(tool: PostMakingType) {
    trackEvent('chooseCreativeTool', { tool });
    // Built on the current path, so the page works under whatever route it is mounted. A push
    // keeps the chooser in the history, and Back returns to it.
    history.push(joinPath(history.getLocation().pathname, TOOL_FOR_CHOICE[tool]));
  }

  // `minHeight: 0` lets the box become lower than its content, so that it scrolls by itself.
  return (
    <Box sx={{ flex: 1, flexDirection: 'column', minHeight: 0, overflowY: 'auto' }}>
      {children}
      <CreativeToolChooser onChooseType={choose} />
    </Box>
  );
}
