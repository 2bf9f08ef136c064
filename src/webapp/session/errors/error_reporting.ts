/**
 * The client of the error-reporting service. A report holds the error and what its sender adds:
 * no request, console line or query of an address, where a password could stand.
 */

import { generateUuid } from '../../../basics/uuid';
import { ServiceSettings } from '../../../bridge/service_settings';
import type { GqlEnv } from '../../../bridge/settings';

interface Configuration {
  environment: GqlEnv;
  release: string;
  /** The share of the reports that are sent. */
  sampleRate: number;
  tags: Record<string, string>;
}

let configuration: Configuration | undefined;

export function setUpErrorReporting(environment: GqlEnv, release = 'local'): void {
  configuration = {
    environment,
    release,
    sampleRate: environment === 'local' ? 0 : 1,
    tags: { 'ov.is_pr_env': String(ServiceSettings.isPullRequestBuild) },
  };
}

/** Reports what nothing in the page handles: the error boundary gets only what fails to render. */
export function reportUnhandledErrors(): void {
  const reported = new Set<string>();
  function report(error: unknown): void {
    // A timer or a moving finger can throw the same without end.
    const key = error instanceof Error ? String(error.stack) : String(error);
    if (reported.has(key)) return;
    reported.add(key);
    captureException(error, {});
  }
  // Without an error it is only the browser's remark, as on an observer's loop.
  window.addEventListener('error', ({ error }) => error && report(error));
  window.addEventListener('unhandledrejection', ({ reason }) => report(reason));
}

/** Returns the id of the event, by which feedback refers to it. */
export function captureException(error: unknown, extra: Record<string, unknown>): string {
  const eventId = generateUuid();
  if (configuration && Math.random() < configuration.sampleRate) {
    const stack = error instanceof Error ? error.stack : undefined;
    send({ type: 'error', eventId, error: String(error), stack, extra });
  }
  return eventId;
}

/** Tells whether the service has taken it. */
export function sendFeedback(eventId: string | undefined, comments: string): Promise<boolean> {
  return send({ type: 'feedback', eventId, comments });
}

async function send(report: Record<string, unknown>): Promise<boolean> {
  if (!ServiceSettings.errorReportsAddress) return false;
  try {
    const { ok } = await fetch(ServiceSettings.errorReportsAddress, {
      method: 'POST',
      credentials: 'omit',
      referrerPolicy: 'no-referrer',
      body: JSON.stringify({ ...configuration, time: Date.now(), ...report }),
    });
    return ok;
  } catch {
    return false;
  }
}
