import { Component, type ErrorInfo, type ReactNode } from 'react';
import { NativeBridge, NativeNamespace } from '../../../bridge/native_bridge';
import { StoreError } from '../../../services/store_error';
import { captureException } from './error_reporting';
import { ErrorScreen } from './error_screen';

interface ErrorBoundaryState {
  /** From the throw until it is decided what follows it. */
  isFailing: boolean;
  hasError: boolean;
  eventId?: string;
}

/** An error that is back sooner would mount the children without end. */
const STEADY_MS = 10_000;

/**
 * Reports what fails to render, and shows the error screen for good. After a `StoreError` the
 * children get one more try, unless they have just had one.
 */
export class ErrorBoundary extends Component<{ children?: ReactNode }, ErrorBoundaryState> {
  override state: ErrorBoundaryState = { isFailing: false, hasError: false };
  private failedAt = Number.NEGATIVE_INFINITY;

  static getDerivedStateFromError(): Partial<ErrorBoundaryState> {
    return { isFailing: true };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo): void {
    const eventId = captureException(error, { componentStack });
    const canRecover = error instanceof StoreError && Date.now() - this.failedAt > STEADY_MS;
    this.failedAt = Date.now();
    this.setState({ isFailing: false, hasError: !canRecover, eventId });

    NativeBridge.sendIfSupported({
      namespace: NativeNamespace.AppDelegate,
      action: 'failedToRender',
      parameters: { error: String(error) },
    });
  }

  override render(): ReactNode {
    const { isFailing, hasError, eventId } = this.state;
    if (hasError) return <ErrorScreen eventId={eventId} />;
    return isFailing ? null : this.props.children;
  }
}
