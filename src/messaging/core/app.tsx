/*
 * Draws a loading notice into the given element with React.
 */
import { createRoot } from 'react-dom/client';

export function renderApp(element: HTMLElement): void {
  createRoot(element).render(<main>Loading…</main>);
}
