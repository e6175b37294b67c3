import { useEffect, useRef, useState } from 'react';
import { openSound, type Sound } from '@/platform/audio/sound';
import { showToast } from '../toast/show-toast';
import { useOnLeave } from './use-on-leave';
import { voiceTexts } from './voice-texts';

/** Plays sounds one after the other. After a pause it goes on where it was, after the last one it begins anew. */
export function usePlaylist(uris: readonly string[]) {
  const current = useRef<Sound>(undefined);
  const [isPlaying, setIsPlaying] = useState(false);

  const close = () => {
    current.current?.close();
    current.current = undefined;
  };
  const playFrom = (index: number) => {
    const uri = uris[index];
    if (uri === undefined) return setIsPlaying(false);
    const sound = openSound(uri, {
      onStatus({ hasFinished, error }) {
        if (!hasFinished && !error) return;
        close();
        if (!error) return playFrom(index + 1);
        setIsPlaying(false);
        showToast(voiceTexts.RecordingCantBePlayed, { tone: 'danger' });
      },
    });
    current.current = sound;
    sound.play();
  };
  const play = () => {
    setIsPlaying(true);
    if (current.current) current.current.play();
    else playFrom(0);
  };
  const pause = () => {
    current.current?.pause();
    setIsPlaying(false);
  };

  const list = uris.join('\n');
  // biome-ignore lint/correctness/useExhaustiveDependencies: a player belongs to one list
  useEffect(() => close, [list]);
  useOnLeave(pause);
  return { isPlaying, play, pause };
}
