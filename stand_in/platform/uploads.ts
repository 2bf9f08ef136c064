import { randomUUID } from 'node:crypto';

interface StoredFile {
  type: string;
  content: Buffer;
}

/** Plays the file storage: it takes a file only at an address that the platform gave out for it. */
export class Uploads {
  readonly #files = new Map<string, StoredFile | undefined>();

  /** What the platform answers a page that wants to upload a file. */
  permit(extension: string, origin: string) {
    const name = `${randomUUID()}.${encodeURIComponent(extension)}`;
    const address = `${origin}/uploads/${name}`;
    this.#files.set(address, undefined);
    const uploadRequest = (attempt: string) => ({
      url: `${address}?permission=${attempt}`,
      method: 'PUT',
      headers: {},
    });
    return {
      upload_request: uploadRequest('first'),
      retry_dict: { upload_request: uploadRequest('retry') },
      signed_asset_url: address,
      asset_s3_id: name,
    };
  }

  /** Whether the address was given out and now holds the file. */
  store(address: string, file: StoredFile): boolean {
    const isPermitted = this.#files.has(address);
    if (isPermitted) this.#files.set(address, file);
    return isPermitted;
  }

  read(address: string): StoredFile | undefined {
    return this.#files.get(address);
  }
}
