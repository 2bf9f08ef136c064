/**
 * The live connection: one websocket that carries every GraphQL subscription of a client. It opens
 * with the first subscription. Whatever the server refuses, ends or drops begins again by itself,
 * until its subscriber ends it.
 */

import { isGqlErrorPayload } from './gql_error';

export interface LiveRequest {
  query: string;
  variables?: Record<string, unknown>;
  operationName?: string;
}

interface LiveResult {
  data?: Record<string, unknown> | null;
}

export interface LiveObserver {
  next(result: LiveResult): void;
  /** The whole connection was closed by the page. */
  complete(): void;
}

/** "resumed": subscriptions that the server had refused or ended run again. */
type ConnectionChange = 'connected' | 'reconnected' | 'disconnected' | 'resumed';

interface Subscription {
  request: LiveRequest;
  observer: LiveObserver;
  backoff: Backoff;
  /** By which the server knows it, while it runs. */
  id?: string;
  /** Until it begins again, or until it counts as running. */
  timer?: ReturnType<typeof setTimeout>;
  /** It was ended, and nobody has been told yet that it runs again. */
  hasGap: boolean;
}

type ServerFrame =
  | { type: 'connection_ack' | 'ka' }
  | { type: 'connection_error'; payload?: unknown }
  | SubscriptionFrame;

type SubscriptionFrame =
  | { type: 'data'; id: string; payload: LiveResult & { errors?: unknown } }
  | { type: 'error'; id: string; payload?: unknown }
  | { type: 'complete'; id: string };

/** A phone often loses its network without a close event: this much silence counts as a loss. */
const KEEP_ALIVE_TIMEOUT_MS = 30_000;
const MIN_BACKOFF_MS = 500;
const MAX_BACKOFF_MS = 15_000;
/** The server confirms no subscription, and refuses late when it is slow. */
const PROBATION_MS = 15_000;

/** The pauses between tries. They grow until one try lasts longer than the pause before it. */
class Backoff {
  private pauseMs = MIN_BACKOFF_MS;
  private acceptedAt = Number.POSITIVE_INFINITY;

  accepted(): void {
    this.acceptedAt = Date.now();
  }

  nextPause(): number {
    if (Date.now() - this.acceptedAt > this.pauseMs) this.pauseMs = MIN_BACKOFF_MS;
    this.acceptedAt = Number.POSITIVE_INFINITY;
    // Jitter, so that the phones of a whole school don't come back in the same instant.
    const pause = this.pauseMs * (0.5 + Math.random() / 2);
    this.pauseMs = Math.min(MAX_BACKOFF_MS, this.pauseMs * 2);
    return pause;
  }
}

export class LiveTransport {
  private readonly subscriptions = new Set<Subscription>();
  private readonly listeners = new Set<(change: ConnectionChange) => void>();
  private socket?: WebSocket;
  /** From here on the server takes subscriptions: before the initialising message it refuses them. */
  private isInitialised = false;
  private wasConnected = false;
  private backoff = new Backoff();
  private lastId = 0;
  private reconnectTimer?: ReturnType<typeof setTimeout>;
  private keepAliveTimer?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly url: string,
    private readonly getConnectionParams: () => Promise<Record<string, unknown>>,
  ) {}

  /** Returns the function that ends the subscription. */
  subscribe(request: LiveRequest, observer: LiveObserver): () => void {
    const subscription = { request, observer, backoff: new Backoff(), hasGap: false };
    this.subscriptions.add(subscription);
    if (this.isInitialised) this.start(subscription);
    else this.connect();
    return () => {
      if (this.subscriptions.delete(subscription)) this.stop(subscription);
    };
  }

  /** Ends every subscription. The next one opens a new connection, with the credentials of then. */
  close(): void {
    const ended = [...this.subscriptions];
    for (const { timer } of ended) clearTimeout(timer);
    this.subscriptions.clear();
    if (this.isInitialised) this.send({ type: 'connection_terminate' });
    clearTimeout(this.reconnectTimer);
    this.reconnectTimer = undefined;
    this.wasConnected = false;
    this.backoff = new Backoff();
    this.dropSocket();
    for (const { observer } of ended) observer.complete();
  }

  /** Returns the unsubscribe function. */
  onConnectionChange(listener: (change: ConnectionChange) => void): () => void {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  }

  private connect(): void {
    if (this.socket || this.reconnectTimer !== undefined) return;
    const socket = new WebSocket(this.url);
    this.socket = socket;
    this.resetKeepAliveTimeout();
    socket.onopen = () => this.initialise(socket);
    socket.onmessage = ({ data }) => this.receive(JSON.parse(data));
    socket.onclose = () => this.reconnectLater();
  }

  private async initialise(socket: WebSocket): Promise<void> {
    const payload = await this.getConnectionParams();
    // The socket may be gone by the time the host has found the token.
    if (socket !== this.socket) return;
    this.send({ type: 'connection_init', payload });
    this.isInitialised = true;
    for (const subscription of this.subscriptions) this.start(subscription);
  }

  private receive(frame: ServerFrame): void {
    switch (frame.type) {
      case 'connection_ack':
        clearTimeout(this.keepAliveTimer);
        this.backoff.accepted();
        for (const subscription of this.subscriptions) subscription.hasGap = false;
        this.announce(this.wasConnected ? 'reconnected' : 'connected');
        this.wasConnected = true;
        return;
      case 'connection_error':
        console.warn('The live connection was refused:', frame.payload);
        this.reconnectLater();
        return;
      case 'ka':
        this.resetKeepAliveTimeout();
        return;
      default:
        this.receiveFor(
          [...this.subscriptions].find(({ id }) => id === frame.id),
          frame,
        );
    }
  }

  private receiveFor(subscription: Subscription | undefined, frame: SubscriptionFrame): void {
    if (!subscription) return;
    if (frame.type === 'data' && !isRefusal(frame.payload)) {
      if (subscription.timer) this.accept(subscription);
      subscription.observer.next({ data: frame.payload.data });
      return;
    }
    if (frame.type === 'data') this.stop(subscription);
    if (frame.type !== 'complete') console.warn('A subscription was refused:', frame.payload);
    subscription.id = undefined;
    subscription.hasGap = true;
    clearTimeout(subscription.timer);
    subscription.timer = setTimeout(
      () => this.start(subscription),
      subscription.backoff.nextPause(),
    );
  }

  private start(subscription: Subscription): void {
    clearTimeout(subscription.timer);
    // Otherwise it begins with the connection.
    if (!this.isInitialised) return;
    subscription.id = String(++this.lastId);
    subscription.timer = setTimeout(() => this.accept(subscription), PROBATION_MS);
    this.send({ id: subscription.id, type: 'start', payload: subscription.request });
  }

  /** It has run for long enough, or brought an event. */
  private accept(subscription: Subscription): void {
    clearTimeout(subscription.timer);
    subscription.timer = undefined;
    subscription.backoff.accepted();
    if (!subscription.hasGap) return;
    // Once for all that began again together.
    for (const running of this.subscriptions) if (running.id) running.hasGap = false;
    this.announce('resumed');
  }

  private stop(subscription: Subscription): void {
    clearTimeout(subscription.timer);
    if (subscription.id && this.isInitialised) this.send({ id: subscription.id, type: 'stop' });
    subscription.id = undefined;
  }

  /** Waits for the answer to a new connection, and after each keep-alive frame ("ka") for the next. */
  private resetKeepAliveTimeout(): void {
    clearTimeout(this.keepAliveTimer);
    this.keepAliveTimer = setTimeout(() => this.reconnectLater(), KEEP_ALIVE_TIMEOUT_MS);
  }

  private reconnectLater(): void {
    this.dropSocket();
    this.reconnectTimer = setTimeout(() => {
      this.reconnectTimer = undefined;
      if (this.subscriptions.size > 0) this.connect();
    }, this.backoff.nextPause());
  }

  private dropSocket(): void {
    const socket = this.socket;
    if (!socket) return;
    clearTimeout(this.keepAliveTimer);
    this.socket = undefined;
    this.isInitialised = false;
    for (const subscription of this.subscriptions) {
      clearTimeout(subscription.timer);
      subscription.id = undefined;
    }
    socket.onopen = socket.onmessage = socket.onclose = null;
    socket.close();
    this.announce('disconnected');
  }

  private send(frame: Record<string, unknown>): void {
    this.socket?.send(JSON.stringify(frame));
  }

  private announce(change: ConnectionChange): void {
    for (const listener of this.listeners) listener(change);
  }
}

/** An event that failed was missed, so it counts as an end too. */
function isRefusal({ data, errors }: LiveResult & { errors?: unknown }): boolean {
  const [payload] = Object.values(data ?? {});
  return payload ? isGqlErrorPayload(payload) : Boolean(errors);
}
