import { AudioModule } from '@/platform/audio/audio-module';
import type { SoundSource } from '@/platform/audio/sound';
import { quietly } from '../async/quietly';

// The audio facility for screens: a failure is logged and goes no further.

export const playAudio = (source: SoundSource, loop = false) =>
  quietly('Error playing audio:', () => AudioModule.playAudio(source, loop));

export const pauseAudio = () => quietly('Error pausing audio:', AudioModule.pauseAudio);

export const stopAudio = () => quietly('Error stopping audio:', AudioModule.stopAudio);

export const setupRecorder = async () =>
  void (await quietly('Error setting up the recorder:', AudioModule.setupRecorder));

/** True when the recording has begun. */
export const startRecording = async (fileName: string) =>
  (await quietly('Error starting recording:', () => AudioModule.startRecording(fileName).then(() => true))) ??
  false;

/** The recorded file, or nothing when there is none. */
export const stopRecording = () => quietly('Error stopping recording:', AudioModule.stopRecording);
