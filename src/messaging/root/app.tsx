/*
 * Mounts the messaging application into a DOM element. `renderApp` creates the React root and
 * hands the two applications through `App` to `AppRoot`, which picks one by sign-in status. The
 * router, the host's back key and the alerts' way back share one history object.
 */
import CssBaseline from '@mui/material/CssBaseline';
import { type ReactNode, Suspense } from 'react';
import { createRoot } from 'react-dom/client';
import { trackApp } from '../../services/analytics/tracking';
import { useMobileKeyboardListener } from '../../services/host_keyboard';
import { AlertProvider } from '../../web_kit/alerts/alert_provider';
import { LoadingScreen } from '../../web_kit/loading_screen';
import { AppThemeContainer } from '../../web_kit/theme/app_theme_container';
import { useAuth } from '../../webapp/session/auth/use_auth';
import { ErrorBoundary } from '../../webapp/session/errors/error_boundary';
import { createBrowserHistory } from '../../webapp/session/routes/history';
import { Router } from '../../webapp/session/routes/router';
import { goOneStepBack, useHostBackKey } from '../../webapp/session/routes/use_host_back_key';
import { AboveKeyboard } from './above_keyboard';
import { AppRoot, type Apps } from './app_root';
import { MessagingGqlClientProvider } from './messaging_gql_client_provider';

/**
 * Lives outside the components, so a remount below the error boundary keeps the same history.
 */
const history = createBrowserHistory();

/**
 * Wraps `AppRoot`, so both handlers follow the sign-in status: `LOADING` gives alerts `logout` but
 * no `goBack`, `LOGGED_OUT` the reverse.
 */
function MessagingProviders({ children }: { children: ReactNode }) {
  const [{ status }, { logout }] = useAuth();
  useMobileKeyboardListener();
  return (
    <MessagingGqlClientProvider>
      <AppThemeContainer>
        <AlertProvider
          logout={status === 'LOGGED_OUT' ? undefined : logout}
          // Until it is known who is signed in, the address has to stay: it is where they are going.
          goBack={status === 'LOADING' ? undefined : () => goOneStepBack(history)}
        >
          {children}
        </AlertProvider>
      </AppThemeContainer>
    </MessagingGqlClientProvider>
  );
}

const App = trackApp(
  'messaging',
  'android',
)(function App(apps: Apps) {
  // Called above `Router`, so it takes the history as an argument.
  useHostBackKey(history);
  return (
    <ErrorBoundary>
      <Router history={history}>
        <MessagingProviders>
          <CssBaseline />
          <AboveKeyboard />
          <AppRoot {...apps} />
        </MessagingProviders>
      </Router>
    </ErrorBoundary>
  );
});

/**
 * Call it once per element, as each call creates a new root. This `Suspense` catches what suspends
 * outside the one in `AppRoot`.
 */
export function renderApp(element: HTMLElement, apps: Apps): void {
  createRoot(element).render(
    <Suspense fallback={<LoadingScreen debugMessage="translations" />}>
      <App {...apps} />
    </Suspense>,
  );
}
