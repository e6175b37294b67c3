import { AudioModule, type AudioRecorder, RecordingPresets } from 'expo-audio';
import { File } from 'expo-file-system';
import { changeAudioMode } from './audio-mode';

const { android, ios: _ios, web: _web, ...common } = RecordingPresets.HIGH_QUALITY;

async function prepared(goesOnBehind: boolean) {
  await changeAudioMode({ allowsBackgroundRecording: goesOnBehind });
  // Speech in one channel: ten minutes stay under 5 MB.
  const options = { ...common, ...android, numberOfChannels: 1, bitRate: 64_000 };
  const recorder = new AudioModule.AudioRecorder(options);
  await recorder.prepareToRecordAsync();
  return { recorder, pausesBehind: !goesOnBehind };
}

/** A recorder that goes on behind other apps shows a notice, so without leave for notices it pauses there. */
export const prepareRecorder = (goesOnBehind: boolean) =>
  goesOnBehind ? prepared(true).catch(() => prepared(false)) : prepared(false);

/** The file, and its length without pauses where the phone tells. Rejects when nothing was recorded. */
export async function endRecorder(recorder: AudioRecorder): Promise<{ uri: string; seconds?: number }> {
  // The package's types don't tell of this answer.
  const end = (await recorder.stop()) as unknown as { url?: string; durationMillis?: number };
  if (!end.url) throw new Error('Too short to be recorded');
  return { uri: end.url, seconds: end.durationMillis ? end.durationMillis / 1000 : undefined };
}

/** Deletes the file that the recorder wrote. */
export const dropRecorderCopy = (uri: string) => new File(uri).delete();
