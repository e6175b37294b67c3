import { AudioModule } from '@/platform/audio/audio-module';
import { quietly } from '../async/quietly';

// The audio facility for screens: a failure is logged and goes no further.

export const stopAudio = () => quietly('Error stopping audio:', AudioModule.stopAudio);

/** Nothing when the recording hasn't begun, else whether it pauses when the rider leaves the app. */
export const startRecording = (...recording: Parameters<typeof AudioModule.startRecording>) =>
  quietly('Error starting recording:', () => AudioModule.startRecording(...recording));

/** The recorded file, or nothing when there is none. */
export const stopRecording = () => quietly('Error stopping recording:', AudioModule.stopRecording);
