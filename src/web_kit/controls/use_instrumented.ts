import { useTracking } from '../../services/analytics/tracking';

/** What every control of the kit takes beside the props of the control that it wraps. */
export interface Instrumented {
  /** The usage event that the control records. False says that it must record none. */
  instrument?: string | false;
  eventProperties?: Record<string, unknown>;
}

/** Returns a handler that also records the event. It does so without a handler, too. */
export function useInstrumented<Arguments extends unknown[]>(
  handler: ((...args: Arguments) => void) | undefined,
  { instrument, eventProperties }: Instrumented,
) {
  const tracking = useTracking();
  return instrument ? tracking.instrument(instrument, handler, eventProperties) : handler;
}
