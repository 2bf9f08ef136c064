import { withTimeout } from '../../services/with_timeout';

/** Settles when each font is there or refused, and after `patienceMs` anyway: then texts have fallback fonts. */
export async function loadFonts(queries: readonly string[], patienceMs: number): Promise<void> {
  const loads = Promise.allSettled(queries.map((query) => document.fonts.load(query)));
  await withTimeout(loads, patienceMs).catch(() => {});
}
