/*
 * Mounts the containers with small readers and checks what those readers show. The shared values
 * live in modules and outlast a mount, so a value set by one test is still there when the next
 * begins. Readers are therefore placed inside a container, beside it and in roots of their own.
 */
import { Suspense, use } from 'react';
import { expect, test, vi } from 'vitest';
import { mount } from '../../../tests/mount';
import { camelCase } from './camel_case';
import { FeatureFlagsContainer, useFeatureFlag, WithFeatureFlags } from './feature_flags_container';
import { LoggingContainer, useLogging } from './logging_container';
import {
  NetworkConnectionContainer,
  useNetworkConnection,
  WithNetworkConnection,
} from './network_connection_container';
import { getMobileWeviewLogger } from './webview_logger';

const Flags = WithFeatureFlags(({ featureFlags }) => JSON.stringify(featureFlags));

function Duration() {
  const byServerName = useFeatureFlag('max-audio-recording-duration');
  // An empty name skips the lookup and gives `undefined`, the third word of the text expected
  // below.
  return `${byServerName} ${useFeatureFlag('maxAudioRecordingDuration')} ${useFeatureFlag('')}`;
}

const OnlineLabel = WithNetworkConnection(
  ({ isOnline, label }: { isOnline?: boolean; label: string }) => `${label} ${isOnline}`,
);

const IsOnline = () => String(useNetworkConnection()[0]);

/**
 * Logs while rendering, so it needs the logger in its very first render. It gets it because the
 * container writes its first value while rendering, before its children do.
 */
function FailingUpload() {
  useLogging().warn('Upload failed', { tries: 3 });
  return null;
}

test.each([
  ['max-pages-creative-tools', 'maxPagesCreativeTools'],
  ['maxPagesCreativeTools', 'maxPagesCreativeTools'],
  ['enable_s3_pdf_upload', 'enableS3PdfUpload'],
  ['use-v8-codec-for-web-videos', 'useV8CodecForWebVideos'],
  ['parseHTMLPage', 'parseHtmlPage'],
  ["--l'été DERNIER--", 'leteDernier'],
])('%s is camel-cased to %s', (name, expected) => {
  // In "parseHTMLPage" the run of capitals gives back its last one, since a small letter follows:
  // "parse", "HTML", "Page". Accents and apostrophes go before the split, so "l'été" is the single
  // word "lete".
  expect(camelCase(name)).toBe(expected);
});

test('flags are found by either name and stay as first set until the container is mounted anew', () => {
  const page = (key: string, featureFlags: Record<string, unknown>) => (
    <>
      <FeatureFlagsContainer key={key} featureFlags={featureFlags} />
      <Duration />
      <Flags />
    </>
  );
  const first = { 'max-audio-recording-duration': 60, 'a-list': [1, { 'b-c': 2 }] };
  const shown = '60 60 undefined{"maxAudioRecordingDuration":60,"aList":{"0":1,"1":{"bC":2}}}';

  const { host, update } = mount(page('p1', first));
  expect(host.textContent).toBe(shown);
  // The same key keeps the container's state, so 5 is ignored and 60 stays. The new key below
  // mounts it anew, and 5 is taken.
  update(page('p1', { 'max-audio-recording-duration': 5 }));
  expect(host.textContent).toBe(shown);
  update(page('p2', { 'max-audio-recording-duration': 5 }));
  expect(host.textContent).toBe('5 5 undefined{"maxAudioRecordingDuration":5}');
});

test('a change reaches readers everywhere at once, and beats the property of the same name', () => {
  const given = { label: 'online:', isOnline: 'by the parent' };

  // Mounted before the container and in another root, so the later values can reach it only
  // through its subscription.
  const dialog = mount(<OnlineLabel {...given} />);
  const page = (isOnline: boolean) => (
    <NetworkConnectionContainer isOnline={isOnline}>
      <IsOnline />
    </NetworkConnectionContainer>
  );
  const { host, update } = mount(page(true));
  expect([host.textContent, dialog.host.textContent]).toEqual(['true', 'online: true']);
  update(page(false));
  expect([host.textContent, dialog.host.textContent]).toEqual(['false', 'online: false']);
});

test('a log line goes to the phone app', () => {
  const send = vi.fn();
  mount(
    <LoggingContainer logging={getMobileWeviewLogger({ helpers: { send } })}>
      <FailingUpload />
    </LoggingContainer>,
  );
  expect(send).toHaveBeenCalledExactlyOnceWith(null, 'logRequested', {
    logMessage: 'Upload failed',
    logPayload: { tries: 3 },
    logLevel: 'warn',
  });
});

/**
 * Never settles, so a `Child` that waits keeps its render from being committed, and the
 * container's layout effect does not run for that value. It is made once, out here, because `use`
 * needs the same promise on each render.
 */
const never = new Promise<null>(() => {});
const Child = ({ waits }: { waits: boolean }) => (waits ? use(never) : null);

test('a value whose render is thrown away reaches no reader', async () => {
  const page = (isOnline: boolean) => (
    <NetworkConnectionContainer isOnline={isOnline}>
      <Child waits={!isOnline} />
    </NetworkConnectionContainer>
  );
  const { update, unmount } = mount(<Suspense>{page(true)}</Suspense>);
  update(<Suspense>{page(false)}</Suspense>);
  update(<Suspense>{page(true)}</Suspense>);
  expect(mount(<IsOnline />).host.textContent).toBe('true');
  unmount();
});
