/*
 * Ties an audio player to a status that the caller owns. The hook doesn't set that status but asks
 * for a change through `onStatus`; an effect on the status then makes, starts, pauses or releases
 * the player. Position and failure are the hook's own state, fed by the player's reports.
 */
import { type AudioPlayer, type AudioStatus, createAudioPlayer } from 'expo-audio';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSolePlayback } from '../media/use-sole-playback';

export type ClipStatus = 'idle' | 'playing' | 'paused' | 'stopped';

/** A clip of which nothing has come by then has failed to start. */
const PATIENCE_MS = 10_000;

/** Plays a clip while the status says so. Each post has a player of its own, made at the first press. */
export function useClip(uri: string | undefined, status: ClipStatus, onStatus: (status: ClipStatus) => void) {
  const player = useRef<AudioPlayer>(undefined);
  const [positionMs, setPositionMs] = useState<number>();
  const [hasFailed, setHasFailed] = useState(false);
  useSolePlayback(status === 'playing', () => onStatus('paused'));

  const release = useEffectEvent(() => {
    player.current?.pause();
    player.current?.remove();
    player.current = undefined;
  });

  const stop = useEffectEvent((isFailure: boolean) => {
    release();
    setHasFailed(isFailure);
    onStatus('stopped');
  });

  const follow = useEffectEvent(({ currentTime, duration, didJustFinish, error }: AudioStatus) => {
    if (error) return stop(true);
    setPositionMs(Math.floor(currentTime * 1000));
    // The position is compared only with a known duration; otherwise a clip that is still loading
    // would end at once, at 0 of 0.
    if (didJustFinish || (duration > 0 && currentTime >= duration)) stop(false);
  });

  const start = useEffectEvent(() => {
    setHasFailed(false);
    try {
      // A paused clip still has its player and goes on from where it was. After a stop the ref is
      // empty, so a new one is made.
      player.current ??= createAudioPlayer(uri, { updateInterval: 100 });
      player.current.play();
    } catch {
      stop(true);
    }
    // Undefined after a failure, since `stop` has emptied the ref; the effect then adds no
    // listener and no timer.
    return player.current;
  });

  useEffect(() => {
    if (status === 'paused') player.current?.pause();
    else if (status !== 'playing') release();
    const playing = status === 'playing' ? start() : undefined;
    if (!playing) return;
    const subscription = playing.addListener('playbackStatusUpdate', report => follow(report));
    const timer = setTimeout(() => !playing.isLoaded && stop(true), PATIENCE_MS);
    return () => {
      clearTimeout(timer);
      subscription.remove();
    };
  }, [status]);
  useEffect(() => () => release(), []);

  return { positionMs, hasFailed };
}
