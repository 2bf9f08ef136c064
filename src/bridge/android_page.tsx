/*
 * Mounts a page inside an error boundary, which swaps a page that throws while rendering for a
 * notice and reports the error on the page's channel.
 */
import { Component, type ReactNode } from 'react';
import { createRoot } from 'react-dom/client';
import { onBoundaryError } from './error_reports';
import type { HostChannel } from './host_channel';

/** Shows the page, or a notice in its place once it fails to render; the host is told over the channel. */
export function renderPage(container: HTMLElement, channel: HostChannel, page: ReactNode): void {
  createRoot(container).render(<ErrorBoundary channel={channel}>{page}</ErrorBoundary>);
}

class ErrorBoundary extends Component<
  { channel: HostChannel; children: ReactNode },
  { hasError: boolean }
> {
  /**
   * Nothing in the class sets this back, so the notice stays while the boundary is mounted.
   */
  override state = { hasError: false };

  /**
   * React calls this for the state of the next render; the report waits for `componentDidCatch`,
   * which also gets the component stack.
   */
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
