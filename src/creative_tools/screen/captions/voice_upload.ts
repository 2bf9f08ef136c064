import { getFileFromBlob } from '../../../basics/file_contents';
import type { AudioRecording } from '../../../canvas/document/drawing_page';
import type { TranscodingUploadService } from '../../assets/canvas_upload_service';
import { convertWavToMp3 } from '../../recording/mp3/wav_to_mp3';
import type { ToolScreen } from '../tool_screen';

const FILE_NAME = 'audio_caption';

/**
 * Returns at once the address to store for a voice. Where the page does the uploading, that goes on
 * behind; the service keeps a failure, and tells of it.
 */
export async function uploadAudio(screen: ToolScreen, audio: AudioRecording) {
  const service = screen.props.canvasUploadService;
  const upload = service && startUpload(service, audio);
  if (upload) void Promise.allSettled([upload]).then(() => screen.autosave.reportPages());
  return audio.audioUrl;
}

function startUpload(service: TranscodingUploadService, audio: AudioRecording) {
  const { audioUrl: dataUrl, blob, sampleRate, file, mimeType = '' } = audio;
  if (!dataUrl) return undefined;
  if (!blob || !sampleRate) {
    return file && service.requestAssetUploadAndProceed({ dataUrl, file, mimeType });
  }
  return service.requestAssetUploadTranscodeAndProceed(
    { dataUrl, file: getFileFromBlob(blob, FILE_NAME), mimeType },
    null,
    async (wav) => getFileFromBlob(await convertWavToMp3(wav, sampleRate), FILE_NAME),
  );
}
