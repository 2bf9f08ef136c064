/*
 * Drives the text box through real typing, clicks and keys, with feature flags and network state
 * supplied by containers around it. Expectations go by what a person would notice: the alert, the
 * field's text, the focus and the state of the Done button. Lookups are mocks, so their calls can
 * be counted and their answers held back.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { mount } from '../../tests/mount';
import { FeatureFlagsContainer } from '../services/containers/feature_flags_container';
import { NetworkConnectionContainer } from '../services/containers/network_connection_container';
import type { FetchLinkDetails, LinkStatus } from './canvas_link_utils';
import { checkForValidUrl } from './url_entry';
import { UrlLinkTextBox, type UrlLinkTextBoxProps } from './url_link_textbox';

const field = page.getByTestId(':external-link-textinput');
const done = page.getByTestId(':external-link-done-button');
const message = page.getByRole('alert');

/**
 * Does nothing until `show` has mounted something, as the first test group never does.
 */
let unmount = () => {};
afterEach(() => unmount());

function show(props: Partial<UrlLinkTextBoxProps>, featureFlags = {}) {
  const box = (isOnline: boolean) => (
    <FeatureFlagsContainer featureFlags={featureFlags}>
      <NetworkConnectionContainer isOnline={isOnline}>
        <UrlLinkTextBox onInsertExternalLink={vi.fn()} onRemove={vi.fn()} {...props} />
      </NetworkConnectionContainer>
    </FeatureFlagsContainer>
  );
  const mounted = mount(box(true));
  unmount = mounted.unmount;
  // Renders the same tree with another network state, so the box keeps its text and status.
  return { setOnline: (isOnline: boolean) => mounted.update(box(isOnline)) };
}

it.each([
  [' bees.example ', 'valid'],
  ['HTTPS://bees.example/hive?x=1', 'valid'],
  ['ftp://bees.example', 'invalid'],
  ['  ', 'empty'],
])('takes "%s" as %s', (text, status) => {
  expect(checkForValidUrl(text, true)).toBe(status);
});

// The last number counts lookups after one more Enter at the end: a refused address may be tried
// again, but a blocked box ignores the key.
it.each<[LinkStatus | 'rejection', string, number]>([
  ['bad_words_url', 'Link is not appropriate for the classroom.', 2],
  ['rejection', 'Something went wrong. Please try again.', 2],
  ['links_disabled', 'Your teacher has disabled this feature.', 1],
])('looks an address up once, and after %s says "%s"', async (status, text, lookups) => {
  // Replaced when the lookup starts, so that the test decides when the answer arrives.
  let answer = () => {};
  const lookUp = vi.fn<FetchLinkDetails>(
    () =>
      new Promise((resolve, reject) => {
        answer = () =>
          status === 'rejection' ? reject(new Error()) : resolve({ url_status: status });
      }),
  );
  show({ onInsertExternalLink: lookUp, autoFocus: true });
  // Types without clicking first, which works only if `autoFocus` took effect.
  await userEvent.keyboard(' bees.example');
  await done.click();
  await userEvent.keyboard('{Enter}');
  // Both the click and the Enter key submitted, yet only one lookup ran, with the space trimmed
  // and the scheme added.
  expect(lookUp.mock.calls).toEqual([['http://bees.example']]);
  answer();
  await expect.element(message).toHaveTextContent(text);
  await userEvent.keyboard('{Enter}');
  expect(lookUp).toHaveBeenCalledTimes(lookups);
});

it('waits for a whole address and the network, and lets the keyboard reach its buttons', async () => {
  const { setOnline } = show({});
  await field.fill('bees');
  await expect.element(message).toHaveTextContent('Enter a full website URL.');
  await field.fill('bees.example');
  setOnline(false);
  await expect.element(message).toHaveTextContent('No internet connection detected.');
  await expect.element(done).toHaveAttribute('aria-disabled', 'true');
  setOnline(true);
  await expect.element(message).not.toBeInTheDocument();
  // The field has the focus after `fill`; the first Tab goes to the clear button and the second to
  // Done.
  await userEvent.keyboard('{Tab}{Tab}');
  await expect.element(done).toHaveFocus();
});

// With links disabled, the clear button neither empties the field nor reports a removal.
it.each([
  { isDisabled: false, left: '', removals: 1 },
  { isDisabled: true, left: 'http://bees.example', removals: 0 },
])(
  "clears an object's link unless links are disabled: %o",
  async ({ isDisabled, left, removals }) => {
    const onRemove = vi.fn();
    const link = {
      type: 'external',
      destination: 'http://bees.example',
      externalLinkDetails: {},
    } as const;
    show({ fabricObject: { orvaneLink: link }, onRemove }, { 'disable-link-tool': isDisabled });
    await page.getByTestId(':external-link-cancel-button').click();
    await expect.element(field).toHaveValue(left);
    expect(onRemove).toHaveBeenCalledTimes(removals);
  },
);
