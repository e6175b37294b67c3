import { useEffect, useRef, useState } from 'react';
import { quietly } from '@/app/async/quietly';
import { type PlayableAudio, playableOf } from '@/platform/audio/base64-audio';
import { openSound, type Sound } from '@/platform/audio/sound';
import { showToast } from '../toast/show-toast';
import { useOnLeave } from './use-on-leave';
import { voiceTexts } from './voice-texts';

interface SoundListener {
  onPlay(): void;
  /** It was paused, has ended, or could not be played. */
  onPause(): void;
  onTime(seconds: number): void;
}

/**
 * Plays a source at the press of a button, or several one after the other. After a pause it goes on where it
 * was. The player is made at the first press and freed with the sources.
 */
export function useSound(
  sources: readonly string[],
  { onPlay, onPause, onTime }: SoundListener,
  isBase64 = false,
) {
  const open = useRef<{ sound: Sound; audio?: PlayableAudio }>(undefined);
  const close = () => {
    open.current?.sound.close();
    open.current?.audio?.release();
    open.current = undefined;
  };
  const list = sources.join('\n');
  // biome-ignore lint/correctness/useExhaustiveDependencies: a player belongs to one list
  useEffect(
    () => () => {
      close();
      onPause();
    },
    [list],
  );

  const playFrom = (index: number) => {
    const source = sources[index];
    if (source === undefined) return onPause();
    const audio = isBase64 ? playableOf(source) : undefined;
    const sound = openSound(audio?.uri ?? source, {
      onStatus({ seconds, hasFinished, error }) {
        onTime(seconds);
        if (!hasFinished && !error) return;
        close();
        if (!error) return playFrom(index + 1);
        onPause();
        showToast(voiceTexts.RecordingCantBePlayed, { tone: 'danger' });
      },
    });
    open.current = { sound, audio };
    sound.play();
  };
  const play = () => {
    if (sources.length === 0) return;
    void quietly('Error playing audio:', () => {
      const isResumed = !!open.current;
      if (open.current) open.current.sound.play();
      else playFrom(0);
      onPlay();
      if (!isResumed) onTime(0);
    });
  };
  const pause = () => {
    open.current?.sound.pause();
    onPause();
  };
  useOnLeave(pause);
  return { play, pause };
}

function usePlayer(sources: readonly string[], isBase64 = false) {
  const [isPlaying, setIsPlaying] = useState(false);
  const [time, setTime] = useState(0);
  const listener = {
    onPlay: () => setIsPlaying(true),
    onPause: () => setIsPlaying(false),
    onTime: (seconds: number) => setTime(Math.floor(seconds)),
  };
  const { play, pause } = useSound(sources, listener, isBase64);
  return { isPlaying, time, playAudio: play, pauseAudio: pause, toggle: isPlaying ? pause : play };
}

/** Plays files or web addresses, one after the other. */
export const useAudioPlayer = (...uris: (string | null | undefined)[]) =>
  usePlayer(uris.flatMap(uri => uri || []));

/** Plays a voice note that came as base64 text. */
export const useBase64AudioPlayer = (audioBase64?: string | null) =>
  usePlayer(audioBase64 ? [audioBase64] : [], true);
