/*
 * Stores the body of each POST as a file under a random name, and serves the same folder for other
 * methods. The path in the answer is also the file's place below the folder.
 */
import { randomUUID } from 'node:crypto';
import { createWriteStream, rmSync } from 'node:fs';
import { mkdir } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { serveFolder } from './serve_folder.ts';
import { sendJson } from './services.ts';

export const PHONE_FILES_PATH = '/phone_files/';

/** The phone's own storage, which a page can't play: a POST to a file extension answers the new file's path. */
export class PhoneFiles {
  readonly #folder: string;
  readonly #isTemporary: boolean;

  constructor(folder?: string) {
    this.#folder = folder ?? join(tmpdir(), `orvane_phone_${randomUUID()}`);
    this.#isTemporary = !folder;
  }

  async answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
    if (request.method !== 'POST') {
      await serveFolder(this.#folder)(request, response);
      return;
    }
    // "/phone_files/jpg" gives "jpg". A URL that doesn't end in a slash and a plain word, such as
    // one with a query, gives "bin".
    const extension = /\/(\w+)$/.exec(request.url ?? '')?.[1] ?? 'bin';
    const path = `${PHONE_FILES_PATH}${randomUUID()}.${extension}`;
    await mkdir(join(this.#folder, PHONE_FILES_PATH), { recursive: true });
    await pipeline(request, createWriteStream(join(this.#folder, path)));
    sendJson(response, { path });
  }

  close(): void {
    // The first POST creates the folder, so it may not exist yet; "force" lets that pass.
    if (this.#isTemporary) rmSync(this.#folder, { recursive: true, force: true });
  }
}
