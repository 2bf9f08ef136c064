import { Component, type ReactNode } from 'react';
import { createRoot } from 'react-dom/client';
import { onBoundaryError } from './error_reports';
import type { HostChannel } from './host_channel';

/** Makes the element that fills an Android page and takes everything that the page shows. */
export function addPageContainer(className: string): HTMLElement {
  const style = document.createElement('style');
  style.textContent = `
    html, body, .${className} { width: 100%; height: 100%; }
    .${className} { display: flex; }
  `;
  const container = document.createElement('div');
  container.className = className;
  document.body.append(style, container);
  return container;
}

/** Shows the page, or a notice in its place once it fails to render; the host is told over the channel. */
export function renderPage(container: HTMLElement, channel: HostChannel, page: ReactNode): void {
  createRoot(container).render(<ErrorBoundary channel={channel}>{page}</ErrorBoundary>);
}

class ErrorBoundary extends Component<
  { channel: HostChannel; children: ReactNode },
  { hasError: boolean }
> {
  override state = { hasError: false };

  static getDerivedStateFromError() {
    return { hasError: true };
  }

  override componentDidCatch(
    error: unknown,
    { componentStack }: { componentStack?: string | null },
  ) {
    onBoundaryError(this.props.channel, error, componentStack);
  }

  override render() {
    if (!this.state.hasError) return this.props.children;
    return (
      <p role="alert" style={{ margin: 'auto', padding: 16, font: '18px sans-serif' }}>
        Something went wrong. Please close this page and open it again.
      </p>
    );
  }
}
