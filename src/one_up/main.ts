import { reportUnhandledErrors } from '../bridge/error_reports';
import { Mobile1upBridge } from '../bridge/mobile_1up_bridge';
import { addPageContainer } from '../bridge/page_container';
import { EventDispatcher } from '../library/event_dispatcher';
import { getMobileWeviewLogger } from '../services/containers/webview_logger';
import { STOP_AUDIO_EVENT } from './areas/stop_audio_event';
import { showEarlyPicture } from './early_picture';
import { readOneUpData } from './one_up_data';

const container = addPageContainer('mobile-one-up-container');
reportUnhandledErrors(Mobile1upBridge);
Mobile1upBridge.registerCallback('onWillEnterBackground', () =>
  EventDispatcher.dispatch(STOP_AUDIO_EVENT),
);

const post = Mobile1upBridge.helpers.send(null, 'requestOneUpData', null);
// Most of the script runs only now, while the host looks for the post. React makes errors as it loads,
// and for each the browser reads the functions around it again: they had better not be the whole script.
const viewer = import('./show_post');

// Nothing shows until the host answers; a refusal is reported like any other unhandled error.
post.then(async (answer) => {
  const data = readOneUpData(answer, getMobileWeviewLogger(Mobile1upBridge));
  const { item, initialPageIndex } = data;
  await showEarlyPicture(container, item.pages?.objects[initialPageIndex ?? 0]);
  const { showPost } = await viewer;
  showPost(container, data);
});
