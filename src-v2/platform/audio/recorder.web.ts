import { AudioModule, type AudioRecorder } from 'expo-audio';

// In a browser the package has its recorder under another name than its types say.
const { AudioRecorderWeb } = AudioModule as unknown as {
  AudioRecorderWeb: new (options: object) => AudioRecorder;
};

export const createRecorder = () => new AudioRecorderWeb({ mimeType: 'audio/webm', bitsPerSecond: 64_000 });

export const dropRecorderCopy = (uri: string) => URL.revokeObjectURL(uri);
