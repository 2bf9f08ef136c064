import { useStoreState } from '../../../library/external_store';
import type { ApiError } from '../../../services/rest/api_error';
import { useAlert } from '../../../web_kit/alerts/use_alert';
import { activityPath, type PostRecord } from '../../posts/post_record';
import { useIsStillSignedIn } from '../../session/auth/use_auth';
import { classPath } from '../../session/routes/class_path';
import { useHistory, useRouteMatch } from '../../session/routes/router';
import { answeredActivityOf, type CreativeToolsProps } from '../creative_tools_props';
import type { KeptWork, UploadProgress } from '../kept_work';
import { leaveFor } from '../leaving/leave_for';
import type { PostUploadData, PostUploader } from '../upload/post_uploader';

/** For how long "Post Uploaded!" is shown. */
const SUCCESS_MS = 1000;

/** By post, the pages that the server may have there, as the answer was lost. A later save of the post ends that. */
const unconfirmedPages = new Map<string, string>();

/** Saves the post and leaves for where it is shown. After a failure the tool stays as it was. */
export function usePostSaving(uploader: PostUploader, work: KeptWork, props: CreativeToolsProps) {
  const { postType, classId, onReadyToUploadPost } = props;
  const { presentApiError } = useAlert();
  const history = useHistory();
  const { url } = useRouteMatch();
  const { progress } = useStoreState(work.saving);
  const setProgress = (progress?: UploadProgress) => work.saving.setState({ progress });

  /** On a shared device somebody else may be, once all files are in storage. */
  const isAuthorSignedIn = useIsStillSignedIn();

  function leave(saved: PostRecord | undefined) {
    setProgress(undefined);
    // A notification may have opened another screen meanwhile.
    if (!isAuthorSignedIn() || !history.getLocation().pathname.startsWith(url)) return;
    const activity = answeredActivityOf(props);
    if (activity) leaveFor(history, activityPath(activity));
    else if (classId) {
      const state = saved && { recentlyAddedPostId: saved.post_id };
      leaveFor(history, classPath(classId), state);
    }
  }

  /** Once the data is there, a Retry works without the tool too. */
  async function save(scopes: string[], prepared?: PostUploadData) {
    const show = (percent: number) =>
      setProgress({ titleKey: 'uploadingPostStatusMessage', percent });
    let data = prepared;
    const ownPostId = props.post?.post_id;
    const { sentPostId = '' } = work;
    // What was changed since may be a new response, which must not take the place of the first.
    const postId = unconfirmedPages.get(sentPostId) === work.pagesText() ? sentPostId : ownPostId;
    try {
      show(0);
      const { screen } = work;
      data ??= await uploader.generateUploadData();
      if (onReadyToUploadPost) {
        setProgress(undefined);
        // The form went with the tool, and the drawing was set aside.
        if (work.screen !== screen) return;
        work.isSaved = true;
        onReadyToUploadPost(data);
      } else {
        const options = { postType, scopes, postId, maySave: isAuthorSignedIn };
        const saved = await uploader.startUpload(options, data, show);
        work.isSaved = true;
        if (postId) unconfirmedPages.delete(postId);
        setProgress({ titleKey: 'postUploadedStatusMessage', percent: 100 });
        setTimeout(() => leave(saved), SUCCESS_MS);
      }
    } catch (error) {
      console.error('Got error during upload: ', error);
      const failure = error as ApiError;
      work.sentPostId = failure.suggestedAction === 'retry' ? postId : undefined;
      // By now the pages hold the storage ids of their files.
      if (work.sentPostId) unconfirmedPages.set(work.sentPostId, work.pagesText());
      // The earlier post may have been deleted, or belong to a visit that has ended.
      if (failure.suggestedAction === 'cancel' && postId !== ownPostId) return save(scopes, data);
      setProgress(undefined);
      if (isAuthorSignedIn()) {
        presentApiError('userAction', failure, () => {
          if (data || work.screen) save(scopes, data);
          // Only the tool can tell what to save. It opens with the work that was set aside.
          else history.push(url);
        });
      }
    }
  }

  return { progress, save };
}
