import type { AudioRecorder } from 'expo-audio';
import { fileStore } from '../files/file-store';
import { formPartOf } from '../files/form-part';
import type { LocalFile } from '../files/local-file';
import { createRecorder, dropRecorderCopy } from './recorder';
import { openSound, type Sound, type SoundSource } from './sound';

export type PlaybackEvent = 'onPlaybackComplete' | 'onPlaybackStop' | 'onPlaybackPause';

const listeners = new Set<(event: PlaybackEvent) => void>();
let playing: { source: SoundSource; sound: Sound } | undefined;
let prepared: AudioRecorder | undefined;
let recording: { recorder: AudioRecorder; fileName: string } | undefined;

function emit(event: PlaybackEvent) {
  for (const listener of [...listeners]) listener(event);
}

function endPlayback(event: PlaybackEvent) {
  if (!playing) return;
  playing.sound.close();
  playing = undefined;
  emit(event);
}

async function setupRecorder() {
  if (prepared) return prepared;
  const recorder = createRecorder();
  await recorder.prepareToRecordAsync();
  prepared = recorder;
  return recorder;
}

/** Ends the recording and gives its file in the documents folder; nothing when none was running. */
async function stopRecording(): Promise<LocalFile | undefined> {
  if (!recording) return undefined;
  const { recorder, fileName } = recording;
  recording = undefined;
  await recorder.stop();
  const recorded = { uri: recorder.uri ?? '', fileName, contentType: 'audio/mpeg' };
  recorder.release();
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
        onStatus: ({ hasFinished }) => hasFinished && endPlayback('onPlaybackComplete'),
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
  async startRecording(fileName: string) {
    await stopRecording();
    const recorder = await setupRecorder();
    prepared = undefined;
    recorder.record();
    recording = { recorder, fileName };
  },

  stopRecording,
};
