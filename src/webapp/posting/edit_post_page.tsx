import { useEffect, useMemo } from 'react';
import { NativeBridge } from '../../bridge/native_bridge';
import { CREATIVE_TOOL } from '../../creative_tools/screen/creative_tool';
import { Screen } from '../../library/views/screen';
import { useApiGetWithAlert, useApiPostWithAlert } from '../../services/alerting_requests';
import { trackScreen } from '../../services/analytics/tracking';
import { ParseError } from '../../services/rest/api_error';
import { useApiErrorAlert } from '../../services/rest/api_error_alert';
import { useTranslation } from '../../services/texts/i18n';
import { LoadingScreen } from '../../web_kit/loading_screen';
import { usePageTitle } from '../../web_kit/page_title';
import type { PostRecord } from '../posts/post_record';
import { readPost } from '../posts/read_post';
import { generatePath } from '../session/routes/path_pattern';
import { Redirect, useRouteMatch } from '../session/routes/router';
import { PostType } from '../session/shared_enums';
import { CreativeTools } from './creative_tools';
import type { CreativeToolsProps } from './creative_tools_props';

interface EditPostPageProps extends Pick<CreativeToolsProps, 'destinationType'> {
  /** A saved response leads to its activity, and not to the home of its class. */
  returnsToActivity?: boolean;
}

/** Opens the post of the route in the creative tool: itself for the action "edit", else a copy of it. */
export const EditPostPage = trackScreen('creativeTools')(function EditPostPage({
  destinationType,
  returnsToActivity = false,
}: EditPostPageProps) {
  const { t } = useTranslation('creativeTools');
  const { path, params } = useRouteMatch();
  const isEditing = params.action === 'edit';
  const post = usePostToEdit(params.postId, isEditing);
  useEffect(NativeBridge.notifyFinishedLoadingScreen, []);
  usePageTitle(post && t('editPostPageTitle'));

  if (!post) return <LoadingScreen debugMessage="post to edit" />;
  if (!isEditing || !params.creativeTool) {
    // From here on the address names the copy, so that a reload doesn't make a second one.
    const { creativeTool = CREATIVE_TOOL.DRAWING_TOOL } = params;
    const settled = { ...params, postId: post.post_id, action: 'edit', creativeTool };
    return <Redirect to={generatePath(path, settled)} />;
  }
  const activity = returnsToActivity || !post.class_id ? parentOf(post) : undefined;
  return (
    <Screen>
      <CreativeTools
        key={post.post_id}
        post={post}
        postType={post.post_type}
        classId={post.class_id}
        inResponseToPost={activity}
        // What answers an activity without a class can only be saved to that activity.
        destinationType={activity && !post.class_id ? 'activity' : destinationType}
      />
    </Screen>
  );
});

/** The activity that the post answers. The server may name it without sending its record. */
function parentOf(post: PostRecord): PostRecord | undefined {
  const { in_response_to_post_id: id, in_response_to_post: activity } = post;
  return activity ?? (id ? { post_id: id, post_type: PostType.ACTIVITY } : undefined);
}

function usePostToEdit(postId: string | undefined, isEditing: boolean): PostRecord | undefined {
  const loading = useApiGetWithAlert<{ post?: unknown } | null>(
    '/api/falvendo/post',
    { post_id: postId, load_pages: true, load_canvas_data: true },
    'pageLoad',
  );
  const copying = useApiPostWithAlert<{ duplicated_post?: unknown } | null>(
    '/api/falvendo/post/start_response',
    { post_id: postId, load_content: 1 },
    'pageLoad',
  );
  const loaded = useMemo(() => readPost(loading.data?.result?.post), [loading.data]);
  const copy = useMemo(() => readPost(copying.data?.result?.duplicated_post), [copying.data]);
  const post = isEditing ? [loaded, copy].find((one) => one?.post_id === postId) : copy;

  const { run, data } = isEditing ? loading : copying;
  const holdsPost = Boolean(isEditing ? loaded : copy);
  const unusableAnswer = useMemo(
    () =>
      data && !data.error && !holdsPost ? new ParseError('The answer holds no post') : undefined,
    [data, holdsPost],
  );
  useApiErrorAlert('pageLoad', unusableAnswer, () => run());

  const request = post ? undefined : run;
  useEffect(() => {
    request?.();
  }, [request]);
  return post;
}
