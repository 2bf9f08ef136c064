// Runs on the audio thread, where a busy page costs no sound. It is loaded as text: no imports.

const BLOCK_SAMPLES = 16384;

/** Collects the input as blocks of 16-bit samples. Takes "record", "pause" and "flush". */
class WavCollector extends AudioWorkletProcessor {
  block = new Int16Array(BLOCK_SAMPLES);
  filled = 0;
  isRecording = false;

  constructor() {
    super();
    this.port.onmessage = ({ data: command }) => {
      this.isRecording = command === 'record';
      if (command === 'flush') this.sendBlock(true);
    };
  }

  process([[samples = []] = []]) {
    if (!this.isRecording) return true;
    for (const sample of samples) {
      this.block[this.filled++] = Math.round(Math.max(-1, Math.min(1, sample)) * 0x7fff);
      if (this.filled === BLOCK_SAMPLES) this.sendBlock(false);
    }
    return true;
  }

  sendBlock(isLast) {
    const block = this.block.slice(0, this.filled);
    this.filled = 0;
    this.port.postMessage({ block, isLast }, [block.buffer]);
  }
}

registerProcessor('wav-collector', WavCollector);
