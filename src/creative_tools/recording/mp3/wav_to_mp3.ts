import { encodeMp3 } from './encode_mp3';
import { TranscodingWorker } from './transcoding_worker';

const wavToMp3Worker = TranscodingWorker.start();

/** Turns a one-channel WAV recording into a blob of the type "audio/mpeg". */
export async function convertWavToMp3(audioBlob: Blob, sampleRate: number): Promise<Blob> {
  const mp3 = await wavToMp3Worker?.transcode(audioBlob, sampleRate);
  return mp3 ?? encodeMp3(audioBlob, sampleRate);
}
