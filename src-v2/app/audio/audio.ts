import { AudioModule } from '@/platform/audio/audio-module';
import { quietly } from '../async/quietly';

// The audio facility for screens: a failure is logged and goes no further.

export const stopAudio = () => quietly('Error stopping audio:', AudioModule.stopAudio);

/** True when the recording has begun. */
export const startRecording = async (fileName: string) =>
  (await quietly('Error starting recording:', () => AudioModule.startRecording(fileName).then(() => true))) ??
  false;

/** The recorded file, or nothing when there is none. */
export const stopRecording = () => quietly('Error stopping recording:', AudioModule.stopRecording);
