import type { AlertService } from './alert_service';
import { mobile_alert } from './mobile_alert';
import { web_alert } from './web_alert';

/** Asks the user something or tells them something, in the one form that the page has. */
export const Alert: AlertService = __PAGE__ === 'messaging' ? web_alert : mobile_alert;
