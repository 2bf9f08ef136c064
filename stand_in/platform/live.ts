import type { IncomingMessage, Server } from 'node:http';
import type { Duplex } from 'node:stream';
import { type ExecutionResult, getOperationAST, parse } from 'graphql';
import { type WebSocket, WebSocketServer } from 'ws';
import { LIVE_PATH } from '../service_paths.ts';

/** What a page may send. Any other frame is answered by closing its socket. */
export type PageFrame =
  | { type: 'connection_init'; payload?: SocketCredentials }
  | { type: 'start'; id: string; payload: StartPayload }
  | { type: 'stop'; id: string }
  | { type: 'connection_terminate' };

interface SocketCredentials {
  authToken?: string;
  classCodeStudentId?: string;
}

interface StartPayload {
  query: string;
  variables?: Record<string, unknown>;
  operationName?: string;
}

export interface LiveSubscription {
  credentials: SocketCredentials;
  query: string;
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
  credentials?: SocketCredentials;
  subscriptions: Map<string, LiveSubscription>;
  keepAlive?: NodeJS.Timeout;
  isSilent: boolean;
}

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
  /** What a subscription is told in place of beginning, if anything. */
  refusalOf: (subscription: LiveSubscription) => ExecutionResult | undefined = () => undefined;
  readonly #open = new Set<OpenConnection>();
  readonly #sockets = new WebSocketServer({ noServer: true });
  #refusesNext = false;
  #refusedStarts = 0;
  #isDown = false;
  #heldEvents?: (() => void)[];

  constructor(server: Server) {
    server.on('upgrade', (request, stream, head) => this.#upgrade(request, stream, head));
  }

  /** The subscriptions that are running now. */
  get subscriptions(): LiveSubscription[] {
    return [...this.#open].flatMap(({ subscriptions }) => [...subscriptions.values()]);
  }

  /** Sends each running subscription its result, where it has one, and says how many it reached. */
  publish(resultFor: (subscription: LiveSubscription) => ExecutionResult | undefined): number {
    let reached = 0;
    for (const connection of this.#open) {
      for (const [id, subscription] of connection.subscriptions) {
        const payload = resultFor(subscription);
        if (!payload) continue;
        const send = () => this.#send(connection, { id, type: 'data', payload });
        if (this.#heldEvents) this.#heldEvents.push(send);
        else send();
        reached += 1;
      }
    }
    return reached;
  }

  /** Sends data of a test's own making to the subscriptions of that name. */
  push(operationName: string, data: Record<string, unknown>): number {
    return this.publish((running) =>
      running.operationName === operationName ? { data } : undefined,
    );
  }

  /** Keeps events back, so that answers overtake them, until the function that it gives is called. */
  holdEvents(): () => void {
    this.#heldEvents ??= [];
    return () => {
      const held = this.#heldEvents ?? [];
      this.#heldEvents = undefined;
      for (const send of held) send();
    };
  }

  /** Drops every socket and takes no new one, until the function that it gives is called. */
  goDown(): () => void {
    this.#isDown = true;
    this.dropSockets();
    return () => {
      this.#isDown = false;
    };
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

  /** Ends every subscription, as a server does that is about to restart. Their sockets stay open. */
  endSubscriptions(): void {
    for (const connection of this.#open) {
      for (const id of connection.subscriptions.keys()) this.#end(connection, id);
    }
  }

  refuseNextSubscriptions(count: number): void {
    this.#refusedStarts = count;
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
    const { record, socket } = connection;
    const isInitialised = record.received.length > 0;
    record.received.push(frame);
    if (isInitialised === (frame.type === 'connection_init')) {
      this.#refuse(connection, `"${frame.type}" came out of turn`);
      return;
    }
    switch (frame.type) {
      case 'connection_init':
        connection.credentials = frame.payload;
        this.#initialise(connection);
        return;
      case 'start':
        this.#start(connection, frame.id, frame.payload);
        return;
      case 'stop':
        this.#end(connection, frame.id);
        return;
      case 'connection_terminate':
        socket.close();
    }
  }

  #initialise(connection: OpenConnection): void {
    if (this.#refusesNext || this.#isDown) {
      this.#refusesNext = false;
      this.#send(connection, { type: 'connection_error', payload: { message: 'Not now' } });
      connection.socket.close();
      return;
    }
    this.#send(connection, { type: 'connection_ack' });
    this.#send(connection, { type: 'ka' });
    connection.keepAlive = setInterval(() => this.#send(connection, { type: 'ka' }), KEEP_ALIVE_MS);
  }

  #end(connection: OpenConnection, id: string): void {
    connection.subscriptions.delete(id);
    this.#send(connection, { id, type: 'complete' });
  }

  #start(connection: OpenConnection, id: string, payload: StartPayload): void {
    try {
      if (this.#refusedStarts > 0) {
        this.#refusedStarts -= 1;
        throw new Error('Not now');
      }
      const operation = getOperationAST(parse(payload.query), payload.operationName);
      if (operation?.operation !== 'subscription') throw new Error('Only subscriptions are live');
      const subscription = {
        credentials: connection.credentials ?? {},
        query: payload.query,
        operationName: operation.name?.value,
        variables: payload.variables ?? {},
      };
      const refusal = this.refusalOf(subscription);
      if (refusal?.errors) throw new Error(refusal.errors.join(' '));
      if (refusal) this.#send(connection, { id, type: 'data', payload: refusal });
      else connection.subscriptions.set(id, subscription);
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
