import { encodeMp3 } from './encode_mp3';

/** The script that the page names for its `TranscodingWorker`: answers each request with an MP3 or an error. */

interface TranscodingRequest {
  command: string;
  id: number;
  options: { data: { audioBlob: Blob; sampleRate: number } };
}

addEventListener('message', async ({ data }: MessageEvent<TranscodingRequest>) => {
  const { command, id, options } = data;
  const { audioBlob, sampleRate } = options.data;
  const outcome = await encodeMp3(audioBlob, sampleRate).then(
    (body) => ({ body }),
    (error) => ({ error }),
  );
  postMessage({ command, type: 'response', id, ...outcome });
});
