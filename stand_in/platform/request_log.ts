import type { IncomingHttpHeaders, IncomingMessage } from 'node:http';

/** One call that a page made to the platform. */
export interface ReceivedRequest {
  /** Counts from 1, in the order in which the calls came. */
  number: number;
  /** When it came, as `Date.now()` tells it. */
  time: number;
  method: string;
  path: string;
  query: Record<string, string>;
  headers: IncomingHttpHeaders;
  /** The body's text, or nothing when it has none that can be read as text. */
  body?: string;
}

/** An evening in front of the phone must not fill the memory. */
const LONGEST_LOG = 2000;

const TEXT_TYPES = /^(text\/|application\/json|application\/x-www-form-urlencoded)/;

export class RequestLog {
  readonly #requests: ReceivedRequest[] = [];
  #count = 0;

  record(request: IncomingMessage, url: URL, body: Buffer): ReceivedRequest {
    const isText = body.length > 0 && TEXT_TYPES.test(request.headers['content-type'] ?? '');
    const received: ReceivedRequest = {
      number: ++this.#count,
      time: Date.now(),
      method: request.method ?? 'GET',
      path: url.pathname,
      query: Object.fromEntries(url.searchParams),
      headers: request.headers,
      ...(isText && { body: body.toString() }),
    };
    this.#requests.push(received);
    if (this.#requests.length > LONGEST_LOG) this.#requests.shift();
    return received;
  }

  /** The calls since the one of that number, the newest last. */
  after(number = 0): ReceivedRequest[] {
    return this.#requests.filter((request) => request.number > number);
  }
}
