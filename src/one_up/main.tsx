/*
 * Prepares the page, then asks the host for the post and renders the viewer from its answer. Error
 * reports and the background callback are set up before the request goes out, so they are in place
 * however late the answer comes.
 */
import { addPageContainer, renderPage } from '../bridge/android_page';
import { reportUnhandledErrors } from '../bridge/error_reports';
import { Mobile1upBridge } from '../bridge/mobile_1up_bridge';
import { EventDispatcher } from '../library/event_dispatcher';
import { Mobile1upWrapper, type OneUpData } from './mobile_1up_wrapper';
import { STOP_AUDIO_EVENT } from './use_page_media';

const container = addPageContainer('mobile-one-up-container');
reportUnhandledErrors(Mobile1upBridge);
Mobile1upBridge.registerCallback('onWillEnterBackground', () =>
  EventDispatcher.dispatch(STOP_AUDIO_EVENT),
);

// Nothing shows until the host answers; a refusal is reported like any other unhandled error.
Mobile1upBridge.helpers
  .send<OneUpData>(null, 'requestOneUpData', null)
  .then(({ item, ...opening }) => {
    // Apart from the item, the answer's fields become props under their own names.
    renderPage(container, Mobile1upBridge, <Mobile1upWrapper itemData={item} {...opening} />);
  });
