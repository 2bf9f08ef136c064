const COMMANDS = { TRANSCODE: 'transcode' } as const;

interface WorkerAnswer {
  command?: string;
  type?: string;
  id?: number;
  body?: Blob;
  error?: unknown;
}

/** The worker that a page may name for transcoding, in a link whose rel holds "orvane-wav-to-mp3". */
export class TranscodingWorker {
  /** Settles if the worker's script doesn't load or throws: no answer will come then. */
  private readonly failure: Promise<undefined>;

  static start(): TranscodingWorker | undefined {
    const link = document.querySelector<HTMLLinkElement>('link[rel*="orvane-wav-to-mp3"]');
    if (!link) return undefined;
    try {
      // A worker's own address must be of the page's origin; what it imports need not be.
      const script = `importScripts(${JSON.stringify(link.href)});`;
      return new TranscodingWorker(new Worker(`data:text/javascript;base64,${btoa(script)}`));
    } catch {
      return undefined;
    }
  }

  private constructor(private readonly worker: Worker) {
    this.failure = new Promise((resolve) => {
      worker.addEventListener('error', (event) => {
        event.preventDefault();
        resolve(undefined);
      });
    });
  }

  /** Takes as long as it takes. Resolves with nothing if the worker is broken. */
  async transcode(audioBlob: Blob, sampleRate: number): Promise<Blob | undefined> {
    const command = COMMANDS.TRANSCODE;
    const id = Math.random();
    const listening = new AbortController();
    const answer = new Promise<Blob | undefined>((resolve, reject) => {
      const onMessage = ({ data }: MessageEvent<WorkerAnswer | null>) => {
        if (data?.command !== command || data.type !== 'response' || data.id !== id) return;
        if (data.error) reject(data.error);
        else resolve(data.body);
      };
      this.worker.addEventListener('message', onMessage, { signal: listening.signal });
    });
    const options = { timeout: false, data: { audioBlob, sampleRate } };
    this.worker.postMessage({ command, type: 'request', id, options });
    return Promise.race([answer, this.failure]).finally(() => listening.abort());
  }
}
