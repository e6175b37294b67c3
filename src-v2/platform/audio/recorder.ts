import { AudioModule, RecordingPresets } from 'expo-audio';
import { File } from 'expo-file-system';

const { android, ios: _ios, web: _web, ...common } = RecordingPresets.HIGH_QUALITY;

/** Speech in one channel: ten minutes stay under 5 MB. */
export const createRecorder = () =>
  new AudioModule.AudioRecorder({ ...common, ...android, numberOfChannels: 1, bitRate: 64_000 });

/** Deletes the file that the recorder wrote. */
export const dropRecorderCopy = (uri: string) => new File(uri).delete();
