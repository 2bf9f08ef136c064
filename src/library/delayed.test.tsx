/*
 * Checks in real time that a new delay restarts the wait and that content once shown stays.
 */
import { expect, it } from 'vitest';
import { mount } from '../../tests/mount';
import { wait } from '../../tests/page_input';
import { Delayed } from './delayed';

it('shows its content after the delay, counted anew when that changes', async () => {
  const page = mount(<Delayed delay={100}>late</Delayed>);
  await wait(60);
  page.update(<Delayed delay={150}>late</Delayed>);
  await wait(80);
  // About 140 ms have passed, more than the first delay, but only 80 of the new 150.
  expect(page.host.textContent).toBe('');
  await expect.poll(() => page.host.textContent).toBe('late');
  page.update(<Delayed delay={1000}>late</Delayed>);
  expect(page.host.textContent).toBe('late');
  page.unmount();
});
