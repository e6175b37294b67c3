import { createAudioPlayer, preload } from 'expo-audio';
import { Platform } from 'react-native';
import { changeAudioMode } from './audio-mode';

/** An address (file, blob, data or web), or a sound that ships with the app, as `require` gives it. */
export type SoundSource = string | number;

interface SoundStatus {
  isPlaying: boolean;
  /** How far it has played. */
  seconds: number;
  /** True once, when it has played to its end. */
  hasFinished: boolean;
  /** Why it can't be played. */
  error?: string;
}

export interface Sound {
  play(): void;
  pause(): void;
  /** Ends it for good and frees the player. */
  close(): void;
}

interface SoundOptions {
  loop?: boolean;
  /**
   * An alarm sounds on a muted phone, as loud as media are set, and goes on while another app is in front.
   */
  isAlarm?: boolean;
  onStatus?: (status: SoundStatus) => void;
}

/** A player of its own for one sound: several can play at once. */
export function openSound(
  source: SoundSource,
  { loop = false, isAlarm, onStatus }: SoundOptions = {},
): Sound {
  // Without the mode it still plays while the app is in front.
  const playBehind = (shouldPlayInBackground: boolean) => {
    if (isAlarm) changeAudioMode({ shouldPlayInBackground }).catch(() => {});
  };
  playBehind(true);
  const player = createAudioPlayer(source);
  player.loop = loop;
  const subscription = player.addListener('playbackStatusUpdate', status =>
    onStatus?.({
      isPlaying: status.playing,
      seconds: status.currentTime,
      hasFinished: status.didJustFinish && !loop,
      error: status.error ?? undefined,
    }),
  );
  return {
    play: () => player.play(),
    pause: () => player.pause(),
    close() {
      subscription.remove();
      player.pause();
      player.remove();
      // On Android removing only forgets it: the decoder stays until it is released.
      player.release();
      playBehind(false);
    },
  };
}

/**
 * Loads a sound ahead, so that it plays later without the network. A phone has the
 * packaged ones, and can't load them.
 */
export async function preloadSound(source: SoundSource) {
  if (typeof source === 'string' || Platform.OS === 'web') await preload(source);
}
