import { AudioModule, type AudioRecorder } from 'expo-audio';
import type * as onPhone from './recorder';

// In a browser the package has its recorder under another name than its types say.
const { AudioRecorderWeb } = AudioModule as unknown as {
  AudioRecorderWeb: new (options: object) => AudioRecorder;
};

/** A browser records on behind other tabs. */
export const prepareRecorder: typeof onPhone.prepareRecorder = async () => {
  const recorder = new AudioRecorderWeb({ mimeType: 'audio/webm', bitsPerSecond: 64_000 });
  await recorder.prepareToRecordAsync();
  return { recorder, pausesBehind: false };
};

export const endRecorder: typeof onPhone.endRecorder = async recorder => {
  // A recording that has ended by itself has its file, and refuses to stop again.
  if (!recorder.uri) await recorder.stop();
  return { uri: recorder.uri ?? '' };
};

export const dropRecorderCopy = (uri: string) => URL.revokeObjectURL(uri);
