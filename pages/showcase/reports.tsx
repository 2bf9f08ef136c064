import { useSyncExternalStore } from 'react';

declare global {
  interface Window {
    /** Everything that the shown component reported, for scripts that drive the page from outside. */
    reports: unknown[][];
  }
}

window.reports = [];
const listeners = new Set<() => void>();

/** Notes what a component called back with: on the page for a person, in `window.reports` for a script. */
export function report(...what: unknown[]): void {
  window.reports = [...window.reports, what];
  for (const listener of listeners) listener();
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

export function Reports() {
  const latest = useSyncExternalStore(subscribe, () => window.reports).slice(-5);
  if (latest.length === 0) return null;
  return <pre className="showcase-reports">{latest.map(toLine).join('\n')}</pre>;
}

const toLine = (what: unknown[]) =>
  what.map((part) => (typeof part === 'string' ? part : JSON.stringify(part))).join(' ');
