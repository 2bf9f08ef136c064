import type { ReactNode } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';

/** Renders into an element of its own; what waits for nothing is there when the call returns. */
export function mount(content: ReactNode) {
  const host = document.body.appendChild(document.createElement('div'));
  const root = createRoot(host);
  const update = (next: ReactNode) => flushSync(() => root.render(next));
  update(content);
  return {
    host,
    update,
    /** For content that may be rendered later. */
    render: (next: ReactNode) => root.render(next),
    unmount() {
      root.unmount();
      host.remove();
    },
  };
}
