import {
  Children,
  createContext,
  isValidElement,
  type MouseEvent,
  type ReactNode,
  useContext,
  useEffect,
  useMemo,
  useSyncExternalStore,
} from 'react';
import { RouteLinkContext, type RouteLinkProps } from '../../../web_kit/controls/route_link';
import { createBrowserHistory, type History, type Location } from './history';
import { matchPath, type RouteMatch, type RouteParams } from './path_pattern';

const NO_ROUTE: RouteMatch = { path: '/', url: '/', isExact: false, params: {} };

const HistoryContext = createContext(createBrowserHistory());
const MatchContext = createContext(NO_ROUTE);

/** The router's history: always the same object, so using it causes no render on navigation. */
export const useHistory = (): History => useContext(HistoryContext);

export function useLocation(): Location {
  const { listen, getLocation } = useHistory();
  return useSyncExternalStore(listen, getLocation);
}

/** An empty value counts as none. */
export function useQueryParam(key: string): string | undefined {
  return new URLSearchParams(useLocation().search).get(key) || undefined;
}

/** The match of the nearest route around the component. */
export const useRouteMatch = (): RouteMatch => useContext(MatchContext);

export const useParams = (): RouteParams => useRouteMatch().params;

/** Gives its history to the routes inside it, and to the kit's buttons that have a `to`. */
export function Router({ history, children }: { history: History; children?: ReactNode }) {
  return (
    <HistoryContext value={history}>
      <MatchContext value={NO_ROUTE}>
        <RouteLinkContext value={Link}>{children}</RouteLinkContext>
      </MatchContext>
    </HistoryContext>
  );
}

export interface RouteProps {
  /** Without a pattern the route matches every location. */
  path?: string;
  exact?: boolean;
  /** A function is called whether or not the route matches. */
  children?: ReactNode | ((match: RouteMatch | undefined) => ReactNode);
}

export function Route({ path, exact, children }: RouteProps) {
  const { pathname } = useLocation();
  const outer = useRouteMatch();
  const own = useMemo(
    () => (path === undefined ? undefined : matchPath(pathname, { path, exact })),
    [pathname, path, exact],
  );
  const match = path === undefined ? outer : own;
  const content = typeof children === 'function' ? children(match) : match && children;
  return <MatchContext value={match ?? outer}>{content}</MatchContext>;
}

/** A route that continues the pattern of the route around it. */
export function NestedRoute({
  pathSuffix,
  ...props
}: Omit<RouteProps, 'path'> & { pathSuffix: string }) {
  const { path } = useRouteMatch();
  return <Route {...props} path={path.replace(/\/$/, '') + pathSuffix} />;
}

/** Shows the first of its children that matches. A child without a `path` always does. */
export function Switch({ children }: { children: ReactNode }) {
  const { pathname } = useLocation();
  return Children.toArray(children).find((child) => {
    if (!isValidElement<RouteProps>(child)) return false;
    const { path, exact } = child.props;
    return path === undefined || matchPath(pathname, { path, exact });
  });
}

/** Replaces the current history entry. */
export function Redirect({ to }: { to: string }) {
  const history = useHistory();
  useEffect(() => history.replace(to), [history, to]);
  return null;
}

export function Link({ to, onClick, children, ...props }: RouteLinkProps) {
  const history = useHistory();

  function follow(event: MouseEvent<HTMLAnchorElement>) {
    onClick?.(event);
    const isModified = event.ctrlKey || event.metaKey || event.shiftKey || event.altKey;
    // These ask for another window, which is the browser's to open.
    if (event.defaultPrevented || isModified || props.target) return;
    event.preventDefault();
    history.push(to);
  }

  return (
    <a {...props} href={history.createHref(to)} onClick={follow}>
      {children}
    </a>
  );
}
