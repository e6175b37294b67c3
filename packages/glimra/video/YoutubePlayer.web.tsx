/*
 * Plays a YouTube video in the browser through the IFrame API, whose script is loaded at first
 * need and shared through one promise. An effect then builds a player inside a div, starts it from
 * 0 once it is ready, and passes on its events. The callbacks are effect events, so new ones from
 * the parent don't rebuild the player; only another video id does.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import type { YoutubePlayerProps } from './youtube';

interface Player {
  seekTo(seconds: number, allowSeekAhead: boolean): void;
  playVideo(): void;
  destroy(): void;
}
interface IframeApi {
  Player: new (element: HTMLElement, options: object) => Player;
  PlayerState: { ENDED: number };
  ready(listener: () => void): void;
}

let loading: Promise<IframeApi> | undefined;

function loadIframeApi() {
  loading ??= new Promise((resolve, reject) => {
    const script = document.createElement('script');
    script.src = 'https://www.youtube.com/iframe_api';
    script.onload = () => {
      // The script may define `YT` before its classes are there; `ready` calls back when they can
      // be used.
      const api: IframeApi | undefined = Reflect.get(window, 'YT');
      api?.ready(() => resolve(api));
    };
    script.onerror = () => {
      // A rejected promise that stayed here would fail every later player without a new try.
      loading = undefined;
      script.remove();
      reject(new Error('YouTube can’t be reached'));
    };
    document.head.append(script);
  });
  return loading;
}

export function YoutubePlayer({ videoId, width, height, onReady, onEnded, onError }: YoutubePlayerProps) {
  const frame = useRef<HTMLDivElement>(null);
  const ready = useEffectEvent(onReady);
  const ended = useEffectEvent(onEnded);
  const failed = useEffectEvent(onError);

  useEffect(() => {
    let player: Player | undefined;
    // The script can arrive after the cleanup. A player built then would never be destroyed, and a
    // failure would reach a post that has moved on.
    let isWanted = true;
    function embed(api: IframeApi) {
      if (!isWanted || !frame.current) return;
      // The player replaces the element that it is given, so that one mustn't be React's.
      player = new api.Player(frame.current.appendChild(document.createElement('div')), {
        videoId,
        width: '100%',
        height: '100%',
        playerVars: { rel: 0, playsinline: 1 },
        events: {
          onReady() {
            player?.seekTo(0, true);
            player?.playVideo();
            ready();
          },
          onStateChange: ({ data }: { data: number }) => data === api.PlayerState.ENDED && ended(),
          onError: () => failed(),
        },
      });
    }
    loadIframeApi()
      .then(embed)
      .catch(() => isWanted && failed());
    return () => {
      isWanted = false;
      player?.destroy();
    };
  }, [videoId]);

  return <div ref={frame} style={{ width, height }} />;
}
