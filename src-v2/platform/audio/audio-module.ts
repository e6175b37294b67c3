import type { AudioRecorder } from 'expo-audio';
import { fileStore } from '../files/file-store';
import { formPartOf } from '../files/form-part';
import type { LocalFile } from '../files/local-file';
import { dropRecorderCopy, endRecorder, prepareRecorder } from './recorder';
import { openSound, type Sound, type SoundSource } from './sound';

export type PlaybackEvent = 'onPlaybackComplete' | 'onPlaybackStop' | 'onPlaybackPause';

const listeners = new Set<(event: PlaybackEvent) => void>();
let playing: { source: SoundSource; sound: Sound } | undefined;
let ready: { recorder: AudioRecorder; goesOnBehind: boolean; pausesBehind: boolean } | undefined;
let recording: { recorder: AudioRecorder; fileName: string; onEnd?: RecordingOptions['onEnd'] } | undefined;

interface RecordingOptions {
  /** It goes on while the phone is locked or another app is in front, if the rider allows notices. */
  goesOnBehind?: boolean;
  /** It ends by itself after these seconds, also on a locked phone, where the app's own timers rest. */
  longest?: number;
  /**
   * Called when the recording has ended by itself or by the phone's own notice, or when another one is about
   * to begin. `stopRecording` then gives its file.
   */
  onEnd?: () => Promise<void>;
}

/** A recorded file, and how long it is where the phone tells. */
export interface RecordedFile extends LocalFile {
  seconds?: number;
}

function emit(event: PlaybackEvent) {
  for (const listener of [...listeners]) listener(event);
}

function endPlayback(event: PlaybackEvent) {
  if (!playing) return;
  playing.sound.close();
  playing = undefined;
  emit(event);
}

async function setupRecorder(goesOnBehind = false) {
  if (ready?.goesOnBehind === goesOnBehind) return ready;
  ready?.recorder.release();
  ready = undefined;
  ready = { goesOnBehind, ...(await prepareRecorder(goesOnBehind)) };
  return ready;
}

/** Ends the recording and gives its file in the documents folder; nothing when none was running. */
async function stopRecording(): Promise<RecordedFile | undefined> {
  if (!recording) return undefined;
  const { recorder, fileName } = recording;
  recording = undefined;
  const end = await endRecorder(recorder).finally(() => recorder.release());
  const recorded = { ...end, fileName, contentType: 'audio/mpeg' };
  const content = await formPartOf(recorded);
  if (!content) throw new Error('The recording is gone');
  try {
    await fileStore.write(fileName, new Uint8Array(await content.arrayBuffer()));
    const uri = await fileStore.uriOf(fileName);
    if (!uri) return recorded;
    dropRecorderCopy(recorded.uri);
    return { ...recorded, uri };
  } catch {
    // The folder is full or barred: the recorder's own copy serves until the app closes.
    return recorded;
  }
}

/** The app's one microphone and one player for voice. Every operation may fail. */
export const AudioModule = {
  /** Plays a sound in place of the one before; a paused one goes on where it was. */
  async playAudio(source: SoundSource, loop = false) {
    if (playing?.source !== source) endPlayback('onPlaybackStop');
    playing ??= {
      source,
      sound: openSound(source, {
        loop,
        onStatus({ hasFinished, error }) {
          if (hasFinished || error) endPlayback(error ? 'onPlaybackStop' : 'onPlaybackComplete');
        },
      }),
    };
    playing.sound.play();
  },

  async pauseAudio() {
    if (!playing) return;
    playing.sound.pause();
    emit('onPlaybackPause');
  },

  stopAudio: async () => endPlayback('onPlaybackStop'),

  /** Returns a function that ends the listening. */
  onPlayback(listener: (event: PlaybackEvent) => void) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },

  setupRecorder,

  /** Settles when the recording has begun. One that is still running is ended and kept first. */
  async startRecording(fileName: string, { goesOnBehind, longest, onEnd }: RecordingOptions = {}) {
    await recording?.onEnd?.();
    await stopRecording();
    const { recorder, pausesBehind } = await setupRecorder(goesOnBehind);
    ready = undefined;
    recorder.addListener('recordingStatusUpdate', ({ isFinished }) => {
      if (isFinished && recording?.recorder === recorder) void onEnd?.();
    });
    recorder.record({ forDuration: longest });
    recording = { recorder, fileName, onEnd };
    return { pausesBehind };
  },

  stopRecording,
};
