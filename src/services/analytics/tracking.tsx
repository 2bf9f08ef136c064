import {
  type ComponentType,
  createContext,
  type FunctionComponent,
  useContext,
  useEffect,
  useMemo,
} from 'react';
import { ServiceSettings } from '../../bridge/service_settings';
import {
  logAnalyticsEvent,
  setAnalyticsUserId,
  setAnalyticsUserProperties,
  startAnalyticsClient,
} from './analytics_client';

type Properties = Record<string, unknown>;
type TrackingListener = (eventType: string, properties: Properties) => void;

/** What the decorators around a component add to its events. */
const TrackingScope = createContext<Properties>({});

const listeners = new Set<TrackingListener>();
let isAnalyticsOn = false;

export function initAnalytics(enabled: boolean, env = 'local') {
  if (enabled === isAnalyticsOn) return;
  isAnalyticsOn = enabled;
  if (!enabled) return;
  const { analyticsKey, analyticsTestKey } = ServiceSettings;
  startAnalyticsClient(env === 'prod' ? analyticsKey : analyticsTestKey);
}

/** Listeners get every event, also while analytics is off. Returns the unsubscribe function. */
export function addTrackingListener(listener: TrackingListener) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

function dispatch(eventType: string, properties: Properties) {
  if (!eventType) {
    console.error('Tracking events must have an eventType.');
    return;
  }
  if (isAnalyticsOn) logAnalyticsEvent(eventType, properties);
  for (const listener of listeners) listener(eventType, properties);
}

/** Decorates a component: every event tracked inside it carries the data. */
export function track(data: Properties) {
  return <Props extends object>(Component: ComponentType<Props>): FunctionComponent<Props> =>
    function Tracked(props) {
      const outer = useContext(TrackingScope);
      const scope = useMemo(() => ({ ...outer, ...data }), [outer]);
      return (
        <TrackingScope value={scope}>
          <Component {...props} />
        </TrackingScope>
      );
    };
}

export const trackApp = (app: string, platform: string) => track({ app, platform });

export const trackScreen = (screen: string) => track({ screen });

export function useTracking() {
  const scope = useContext(TrackingScope);
  return useMemo(() => {
    const trackEvent = (eventType: string, properties?: Properties) =>
      dispatch(eventType, { ...scope, ...properties });

    /** Returns a handler that tracks the event and then calls the one given. */
    const instrument =
      <Arguments extends unknown[], Result>(
        eventType: string,
        handler?: (...args: Arguments) => Result,
        properties?: Properties,
      ) =>
      (...args: Arguments) => {
        trackEvent(eventType, properties);
        return handler?.(...args);
      };

    return { trackEvent, instrument };
  }, [scope]);
}

export function useTrackingUserId(userId: string | undefined) {
  useEffect(() => {
    if (isAnalyticsOn) setAnalyticsUserId(userId);
  }, [userId]);
}

export function useTrackingUserProperty(name: string, value: unknown) {
  useEffect(() => {
    if (!isAnalyticsOn) return;
    // JSON leaves out what is undefined, and the service would keep the last value.
    const properties = { [name]: value ?? null };
    setAnalyticsUserProperties(properties);
    console.log('Tracking user properties:', properties);
  }, [name, value]);
}
