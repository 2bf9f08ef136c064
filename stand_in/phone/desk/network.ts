import { LIVE_PATH } from '../../service_paths';

/** Whether one phone reaches the platform. Its host goes on answering without a network. */
export class PhoneNetwork {
  #isOnline = true;
  #page?: Window & typeof globalThis;
  readonly #sockets = new Set<WebSocket>();

  /** Puts the network between a page and the world. */
  carry(page: Window & typeof globalThis): void {
    const network = this;
    const { fetch } = page;
    this.#page = page;
    Object.defineProperty(page.navigator, 'onLine', { get: () => this.#isOnline });
    page.fetch = (address, options) => {
      const isOnPhone = /^(data|blob):|^\/stand_in\//.test(String(address));
      if (this.#isOnline || isOnPhone) return fetch(address, options);
      return Promise.reject(new page.TypeError('Failed to fetch'));
    };
    page.WebSocket = class extends page.WebSocket {
      constructor(...values: ConstructorParameters<typeof WebSocket>) {
        super(...values);
        // Other sockets are the development server's.
        if (new URL(this.url).pathname !== LIVE_PATH) return;
        network.#sockets.add(this);
        this.addEventListener('close', () => network.#sockets.delete(this));
        if (!network.#isOnline) this.close();
      }
    };
  }

  setOnline(isOnline: boolean): void {
    if (isOnline === this.#isOnline) return;
    this.#isOnline = isOnline;
    if (!isOnline) for (const socket of this.#sockets) socket.close();
    this.#page?.dispatchEvent(new Event(isOnline ? 'online' : 'offline'));
  }
}
