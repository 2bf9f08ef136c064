/*
 * Renders a post into the container, and leaves the rehearsal of a pinch on it until the browser
 * is idle, out of the first render's way.
 */
import { renderPage } from '../bridge/android_page';
import { Mobile1upBridge } from '../bridge/mobile_1up_bridge';
import { rehearsePinch } from './gestures/rehearse_pinch';
import { Mobile1upWrapper } from './mobile_1up_wrapper';
import type { OneUpData } from './one_up_data';

export function showPost(container: HTMLElement, { item, ...opening }: OneUpData): void {
  renderPage(container, Mobile1upBridge, <Mobile1upWrapper itemData={item} {...opening} />);
  requestIdleCallback(() => rehearsePinch(container));
}
