/*
 * Shows the server's library pages in an iframe, and opens the assign dialog when a page reports a
 * chosen prompt. The library info is fetched first, because the address of the frame is computed
 * from it and from the route. From then on the address flows both ways: a change of route moves
 * the frame, and a page loaded in the frame rewrites the route. A ref with the address last shown
 * keeps the two directions from chasing each other.
 */
import { useEffect, useRef, useState } from 'react';
import { useApiGetWithAlert } from '../../services/alerting_requests';
import { trackScreen } from '../../services/analytics/tracking';
import { useTranslation } from '../../services/texts/i18n';
import { Box } from '../../web_kit/box';
import { LoadingScreen } from '../../web_kit/loading_screen';
import { usePageTitle } from '../../web_kit/page_title';
import { AppNavBar, AppNavBarSpacer } from '../frame/app_nav_bar';
import { useHistory, useLocation, useParams } from '../session/routes/router';
import { AssignActivityDialog } from './assign_activity_dialog';
import { appAddressOf, frameAddressOf, type LibraryInfo } from './library_address';
import { useLibraryMessages } from './use_library_messages';

/** The platform's activity library, whose pages come from the server, under the app's bar. */
export const ActivityLibraryFrame = trackScreen('activityLibrary')(function ActivityLibraryFrame() {
  const { t } = useTranslation('activityLibrary');
  const { libraryPath } = useParams();
  const { search } = useLocation();
  const [promptId, setPromptId] = useState<string>();
  const { run, data } = useApiGetWithAlert<LibraryInfo>(
    '/api/falvendo/activity_library/info',
    undefined,
    'pageLoad',
  );
  useEffect(() => {
    run();
  }, [run]);
  useLibraryMessages(setPromptId);
  const title = t('activityLibraryPageTitle');
  const info = data?.result;
  // The title is passed on only once the info is there; until then the hook gets undefined.
  usePageTitle(info && title);

  if (!info) return <LoadingScreen debugMessage="library info" />;
  return (
    <Box sx={{ flexDirection: 'column', minHeight: '100vh' }}>
      <AppNavBar />
      <AppNavBarSpacer />
      <LibraryPages title={title} address={frameAddressOf(info, libraryPath, search)} />
      {promptId && (
        <AssignActivityDialog
          key={promptId}
          legacyPromptId={promptId}
          onClose={() => setPromptId(undefined)}
        />
      )}
    </Box>
  );
});

/** Keeps the frame and the app's address in step, whichever of them moves. */
function LibraryPages({ title, address }: { title: string; address: string }) {
  const history = useHistory();
  const frame = useRef<HTMLIFrameElement>(null);
  // Frozen at the first render, so that React never changes the `src`. Later moves go through the
  // effect below.
  const [firstAddress] = useState(address);
  // A ref and not state, because the effect and the load handler must see each other's latest
  // value at once, and a change of it needs no render.
  const shownAddress = useRef(address);
  const [isLoaded, setLoaded] = useState(false);

  useEffect(() => {
    if (address === shownAddress.current) return;
    shownAddress.current = address;
    // A new `src` would add an entry to the browser's history, and so undo a press of Back.
    frame.current?.contentWindow?.location.replace(address);
  }, [address]);

  // Runs after each load, also when the user followed a link inside the frame. The ref is set
  // before the route is replaced: when the new route comes back as the address, the effect finds
  // it equal and doesn't load the page again. A page at /pages/falvendo/activity_library/math?x=1
  // gives the app address /activities/math?x=1. A page outside the library makes appAddressOf
  // throw.
  function followFrame() {
    setLoaded(true);
    const page = frame.current?.contentWindow?.location;
    if (!page) return;
    shownAddress.current = page.origin + page.pathname + page.search;
    history.replace(appAddressOf(page));
  }

  return (
    <>
      <iframe
        ref={frame}
        title={title}
        src={firstAddress}
        style={{ flex: 1, border: 0 }}
        onLoad={followFrame}
      />
      {!isLoaded && <LoadingScreen debugMessage="activity library page" />}
    </>
  );
}
