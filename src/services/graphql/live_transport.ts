/**
 * The live connection: one websocket that carries every GraphQL subscription of a client. It opens
 * with the first subscription and comes back by itself after a loss, with all subscriptions that
 * still run.
 */

export interface LiveRequest {
  query: string;
  variables?: Record<string, unknown>;
  operationName?: string;
}

export interface LiveResult {
  data?: Record<string, unknown> | null;
  errors?: { message: string }[];
}

export interface LiveObserver {
  next(result: LiveResult): void;
  error(error: Error): void;
  complete(): void;
}

type ConnectionChange = 'connected' | 'reconnected' | 'disconnected';

type ServerFrame =
  | { type: 'connection_ack' | 'ka' }
  | { type: 'connection_error'; payload?: unknown }
  | { type: 'data'; id: string; payload: LiveResult }
  | { type: 'error'; id: string; payload?: { message?: string } }
  | { type: 'complete'; id: string };

/** A phone often loses its network without a close event: this much silence counts as a loss. */
const KEEP_ALIVE_TIMEOUT_MS = 30_000;
const MIN_BACKOFF_MS = 500;
const MAX_BACKOFF_MS = 15_000;

export class LiveTransport {
  private readonly subscriptions = new Map<
    string,
    { request: LiveRequest; observer: LiveObserver }
  >();
  private readonly listeners = new Set<(change: ConnectionChange) => void>();
  private socket?: WebSocket;
  /** From here on the server takes subscriptions: before the initialising message it refuses them. */
  private isInitialised = false;
  private acceptedAt = Number.POSITIVE_INFINITY;
  private wasConnected = false;
  private backoffMs = MIN_BACKOFF_MS;
  private lastId = 0;
  private reconnectTimer?: ReturnType<typeof setTimeout>;
  private keepAliveTimer?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly url: string,
    private readonly getConnectionParams: () => Promise<Record<string, unknown>>,
  ) {}

  /** Returns the function that ends the subscription. */
  subscribe(request: LiveRequest, observer: LiveObserver): () => void {
    const id = String(++this.lastId);
    this.subscriptions.set(id, { request, observer });
    if (this.isInitialised) this.send({ id, type: 'start', payload: request });
    else this.connect();
    return () => {
      if (this.subscriptions.delete(id) && this.isInitialised) this.send({ id, type: 'stop' });
    };
  }

  /** Ends every subscription. The next one opens a new connection, with the credentials of then. */
  close(): void {
    const ended = [...this.subscriptions.values()];
    this.subscriptions.clear();
    if (this.isInitialised) this.send({ type: 'connection_terminate' });
    clearTimeout(this.reconnectTimer);
    this.reconnectTimer = undefined;
    this.wasConnected = false;
    this.backoffMs = MIN_BACKOFF_MS;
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
    for (const [id, { request }] of this.subscriptions) {
      this.send({ id, type: 'start', payload: request });
    }
  }

  private receive(frame: ServerFrame): void {
    switch (frame.type) {
      case 'connection_ack':
        clearTimeout(this.keepAliveTimer);
        this.acceptedAt = Date.now();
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
      case 'data':
        this.subscriptions.get(frame.id)?.observer.next(frame.payload);
        return;
      case 'error':
        this.end(frame.id)?.error(new Error(frame.payload?.message ?? 'Subscription refused'));
        return;
      case 'complete':
        this.end(frame.id)?.complete();
    }
  }

  private end(id: string): LiveObserver | undefined {
    const observer = this.subscriptions.get(id)?.observer;
    this.subscriptions.delete(id);
    return observer;
  }

  /** Waits for the answer to a new connection, and after each keep-alive frame ("ka") for the next. */
  private resetKeepAliveTimeout(): void {
    clearTimeout(this.keepAliveTimer);
    this.keepAliveTimer = setTimeout(() => this.reconnectLater(), KEEP_ALIVE_TIMEOUT_MS);
  }

  private reconnectLater(): void {
    // A server in trouble may drop what it has just accepted: only a connection that lasts resets the backoff.
    if (Date.now() - this.acceptedAt > this.backoffMs) this.backoffMs = MIN_BACKOFF_MS;
    this.dropSocket();
    // Jitter, so that the phones of a whole school don't come back in the same instant.
    const pause = this.backoffMs * (0.5 + Math.random() / 2);
    this.backoffMs = Math.min(MAX_BACKOFF_MS, this.backoffMs * 2);
    this.reconnectTimer = setTimeout(() => {
      this.reconnectTimer = undefined;
      if (this.subscriptions.size > 0) this.connect();
    }, pause);
  }

  private dropSocket(): void {
    const socket = this.socket;
    if (!socket) return;
    clearTimeout(this.keepAliveTimer);
    this.socket = undefined;
    this.isInitialised = false;
    this.acceptedAt = Number.POSITIVE_INFINITY;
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
