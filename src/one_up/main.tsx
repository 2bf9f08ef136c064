import { addPageContainer, renderPage } from '../bridge/android_page';
import { reportUnhandledErrors } from '../bridge/error_reports';
import { Mobile1upBridge } from '../bridge/mobile_1up_bridge';
import { Mobile1upWrapper, type OneUpData } from './mobile_1up_wrapper';

const container = addPageContainer('mobile-one-up-container');
reportUnhandledErrors(Mobile1upBridge);

// Nothing shows until the host answers; a refusal is reported like any other unhandled error.
Mobile1upBridge.helpers.send<OneUpData>(null, 'requestOneUpData', null).then((data) => {
  renderPage(container, Mobile1upBridge, <Mobile1upWrapper itemData={data.item} />);
});
