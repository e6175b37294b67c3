import type { LocalFile } from '@/platform/files/local-file';

export interface RecorderState {
  audioState: 'idle' | 'recording' | 'recorded' | 'playing';
  /** Whole seconds of the recording, or of its playback once that has begun. */
  time: number;
  file?: LocalFile;
}

export type RecorderEvent =
  | { type: 'started' | 'played' | 'paused' | 'reset' }
  | { type: 'ticked'; seconds: number }
  /** Without a file nothing was recorded. */
  | { type: 'stopped'; file?: LocalFile };

export const idleRecorder: RecorderState = { audioState: 'idle', time: 0 };

/**
 * Where a recorder stands after an event. One that doesn't fit its state came too late, and changes nothing.
 */
export function recorderStep(state: RecorderState, event: RecorderEvent): RecorderState {
  const { audioState } = state;
  switch (event.type) {
    case 'started':
      return { audioState: 'recording', time: 0 };
    case 'ticked': {
      const time = Math.floor(event.seconds);
      const isRunning = audioState === 'recording' || audioState === 'playing';
      return isRunning && time !== state.time ? { ...state, time } : state;
    }
    case 'stopped':
      if (audioState !== 'recording') return state;
      return event.file ? { ...state, audioState: 'recorded', file: event.file } : idleRecorder;
    case 'played':
      return audioState === 'recorded' ? { ...state, audioState: 'playing' } : state;
    case 'paused':
      return audioState === 'playing' ? { ...state, audioState: 'recorded' } : state;
    case 'reset':
      return idleRecorder;
  }
}
