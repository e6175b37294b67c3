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

/** Plays one source at the press of a button. The player is made at the first press and freed with the source. */
export function useSound(
  source: string | null | undefined,
  { onPlay, onPause, onTime }: SoundListener,
  isBase64 = false,
) {
  const open = useRef<{ sound: Sound; audio?: PlayableAudio }>(undefined);
  const close = () => {
    open.current?.sound.close();
    open.current?.audio?.release();
    open.current = undefined;
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: a player belongs to one source
  useEffect(
    () => () => {
      close();
      onPause();
    },
    [source],
  );

  const load = (from: string) => {
    const audio = isBase64 ? playableOf(from) : undefined;
    const sound = openSound(audio?.uri ?? from, {
      onStatus({ seconds, hasFinished, error }) {
        onTime(seconds);
        if (!hasFinished && !error) return;
        close();
        onPause();
        if (error) showToast(voiceTexts.RecordingCantBePlayed, { tone: 'danger' });
      },
    });
    return { sound, audio };
  };
  const play = () => {
    if (!source) return;
    void quietly('Error playing audio:', () => {
      const isResumed = !!open.current;
      open.current = open.current ?? load(source);
      open.current.sound.play();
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

function usePlayer(source: string | null | undefined, isBase64: boolean) {
  const [isPlaying, setIsPlaying] = useState(false);
  const [time, setTime] = useState(0);
  const listener = {
    onPlay: () => setIsPlaying(true),
    onPause: () => setIsPlaying(false),
    onTime: (seconds: number) => setTime(Math.floor(seconds)),
  };
  const { play, pause } = useSound(source, listener, isBase64);
  return { isPlaying, time, playAudio: play, pauseAudio: pause, toggle: isPlaying ? pause : play };
}

/** Plays a file or a web address. */
export const useAudioPlayer = (uri?: string | null) => usePlayer(uri, false);

/** Plays a voice note that came as base64 text. */
export const useBase64AudioPlayer = (audioBase64?: string | null) => usePlayer(audioBase64, true);
