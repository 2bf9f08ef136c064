import type { IncomingMessage, Server } from 'node:http';
import type { Duplex } from 'node:stream';
import { getOperationAST, parse } from 'graphql';
import { type WebSocket, WebSocketServer } from 'ws';

/** What a page may send. Any other frame is answered by closing its socket. */
export type PageFrame =
  | { type: 'connection_init'; payload?: { authToken?: string; classCodeStudentId?: string } }
  | { type: 'start'; id: string; payload: StartPayload }
  | { type: 'stop'; id: string }
  | { type: 'connection_terminate' };

interface StartPayload {
  query: string;
  variables?: Record<string, unknown>;
  operationName?: string;
}

export interface LiveSubscription {
  operationName: string | undefined;
  variables: Record<string, unknown>;
}

/** One socket, from the page's request for it until after its end. */
export interface LiveConnection {
  isOpen: boolean;
  /** Why the stand-in closed it, when the page broke the rules. */
  fault?: string;
  received: PageFrame[];
}

interface OpenConnection {
  record: LiveConnection;
  socket: WebSocket;
  subscriptions: Map<string, LiveSubscription>;
  keepAlive?: NodeJS.Timeout;
  isSilent: boolean;
}

const LIVE_PATH = '/ws';
const KEEP_ALIVE_MS = 10_000;
const PROTOCOL_ERROR = 1002;

const PAGE_FRAMES = ['connection_init', 'start', 'stop', 'connection_terminate'];

function readFrame(text: string): PageFrame | undefined {
  try {
    const frame = JSON.parse(text);
    return PAGE_FRAMES.includes(frame?.type) ? frame : undefined;
  } catch {
    return undefined;
  }
}

/**
 * Plays the platform's live endpoint on a server: GraphQL subscriptions in the older frames, which
 * know no subprotocol. It is as strict as the platform: a page that breaks the rules loses its socket.
 */
export class LiveEndpoint {
  /** Every connection since the start, the newest last. */
  readonly connections: LiveConnection[] = [];
  /** How many sockets were open together at the worst moment. A page needs one. */
  mostAtOnce = 0;
  readonly #open = new Set<OpenConnection>();
  readonly #sockets = new WebSocketServer({ noServer: true });
  readonly #onReceived: (frame: PageFrame) => void;
  #refusesNext = false;

  constructor(server: Server, onReceived: (frame: PageFrame) => void = () => {}) {
    this.#onReceived = onReceived;
    server.on('upgrade', (request, stream, head) => this.#upgrade(request, stream, head));
  }

  /** Sends an event to the running subscriptions of that name, and says how many it reached. */
  push(
    operationName: string,
    data: Record<string, unknown>,
    isFor: (subscription: LiveSubscription) => boolean = () => true,
  ): number {
    let reached = 0;
    for (const connection of this.#open) {
      for (const [id, subscription] of connection.subscriptions) {
        if (subscription.operationName !== operationName || !isFor(subscription)) continue;
        this.#send(connection, { id, type: 'data', payload: { data } });
        reached += 1;
      }
    }
    return reached;
  }

  /** Cuts every socket without a closing frame, as a restarted server does. */
  dropSockets(): void {
    for (const { socket } of this.#open) socket.terminate();
  }

  /** Open sockets stay open but nothing more comes from them, as when a phone leaves its network. */
  fallSilent(): void {
    for (const connection of this.#open) connection.isSilent = true;
  }

  refuseNextConnection(): void {
    this.#refusesNext = true;
  }

  #upgrade(request: IncomingMessage, stream: Duplex, head: Buffer): void {
    // Other sockets of the same server, such as the development server's, are not ours.
    if (new URL(request.url ?? '', 'http://localhost').pathname !== LIVE_PATH) return;
    this.#sockets.handleUpgrade(request, stream, head, (socket) => {
      const record: LiveConnection = { isOpen: true, received: [] };
      const connection = { record, socket, subscriptions: new Map(), isSilent: false };
      this.connections.push(record);
      this.#open.add(connection);
      this.mostAtOnce = Math.max(this.mostAtOnce, this.#open.size);
      socket.on('close', () => this.#forget(connection));
      socket.on('message', (data) => this.#receive(connection, String(data)));
      const subprotocol = request.headers['sec-websocket-protocol'];
      if (subprotocol) this.#refuse(connection, `asked for the subprotocol ${subprotocol}`);
    });
  }

  #receive(connection: OpenConnection, text: string): void {
    const frame = readFrame(text);
    if (!frame) {
      this.#refuse(connection, `not a frame: ${text}`);
      return;
    }
    const { record, socket, subscriptions } = connection;
    const isInitialised = record.received.length > 0;
    record.received.push(frame);
    this.#onReceived(frame);
    if (isInitialised === (frame.type === 'connection_init')) {
      this.#refuse(connection, `"${frame.type}" came out of turn`);
      return;
    }
    switch (frame.type) {
      case 'connection_init':
        this.#initialise(connection);
        return;
      case 'start':
        this.#start(connection, frame.id, frame.payload);
        return;
      case 'stop':
        subscriptions.delete(frame.id);
        this.#send(connection, { id: frame.id, type: 'complete' });
        return;
      case 'connection_terminate':
        socket.close();
    }
  }

  #initialise(connection: OpenConnection): void {
    if (this.#refusesNext) {
      this.#refusesNext = false;
      this.#send(connection, { type: 'connection_error', payload: { message: 'Not now' } });
      connection.socket.close();
      return;
    }
    this.#send(connection, { type: 'connection_ack' });
    this.#send(connection, { type: 'ka' });
    connection.keepAlive = setInterval(() => this.#send(connection, { type: 'ka' }), KEEP_ALIVE_MS);
  }

  #start(connection: OpenConnection, id: string, payload: StartPayload): void {
    try {
      const operation = getOperationAST(parse(payload.query), payload.operationName);
      if (operation?.operation !== 'subscription') throw new Error('Only subscriptions are live');
      connection.subscriptions.set(id, {
        operationName: operation.name?.value,
        variables: payload.variables ?? {},
      });
    } catch (error) {
      this.#send(connection, { id, type: 'error', payload: { message: String(error) } });
    }
  }

  #refuse({ record, socket }: OpenConnection, fault: string): void {
    record.fault = fault;
    socket.close(PROTOCOL_ERROR, fault.slice(0, 100));
  }

  #send({ socket, isSilent }: OpenConnection, frame: Record<string, unknown>): void {
    if (!isSilent) socket.send(JSON.stringify(frame));
  }

  #forget(connection: OpenConnection): void {
    clearInterval(connection.keepAlive);
    connection.record.isOpen = false;
    this.#open.delete(connection);
  }
}
