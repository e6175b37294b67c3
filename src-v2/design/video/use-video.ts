import { type VideoPlayer as KitPlayer, useVideoPlayer, type VideoSource } from 'expo-video';
import { useEffect, useEffectEvent, useState } from 'react';
import { logger } from '@/app/log/logger';

/** After that long without any data, a video counts as out of reach. Browsers would wait for minutes. */
const PATIENCE_MS = 20_000;

export interface VideoOptions {
  source: { uri: string };
  autoPlay?: boolean;
  shouldLoop?: boolean;
  /** Paused while set. */
  pauseVideo?: boolean;
  muted?: boolean;
  onBuffer?: (isBuffering: boolean) => void;
  onError?: (message: string) => void;
  onVideoEnd?: () => void;
  onStateChange?: (isPlaying: boolean) => void;
  bufferConfig?: KitPlayer['bufferOptions'];
  /** Keeps the video on the device for the next time. */
  enableNetworkOptimizations?: boolean;
  /** Lets other sounds go on. */
  disableFocus?: boolean;
  preventsDisplaySleepDuringVideoPlayback?: boolean;
}

/** A player that does what its options say, and tells whether it waits for data or has failed. */
export function useVideo(options: VideoOptions) {
  const { source, autoPlay = false, shouldLoop = false, pauseVideo = false, muted = false } = options;
  const { disableFocus = false, preventsDisplaySleepDuringVideoPlayback = true, bufferConfig } = options;
  const video: VideoSource = { uri: source.uri, useCaching: options.enableNetworkOptimizations ?? false };
  const player = useVideoPlayer(video);
  // Each source has its own player. The status is kept with its player, so that another source begins as
  // 'loading'.
  const [told, setTold] = useState<{ by: KitPlayer; status: KitPlayer['status'] }>();
  const status = told?.by === player ? told.status : 'loading';

  const onStatus = useEffectEvent((now: KitPlayer['status'], error?: string) => {
    setTold({ by: player, status: now });
    options.onBuffer?.(now === 'loading');
    if (now !== 'error') return;
    logger.logError(`[VideoPlayer] ${source.uri} can't be played: ${error}`, 'VideoPlayer');
    options.onError?.(error ?? '');
  });
  const onPlaying = useEffectEvent((isPlaying: boolean) => options.onStateChange?.(isPlaying));
  const onEnd = useEffectEvent(() => options.onVideoEnd?.());

  useEffect(() => {
    const subscriptions = [
      player.addListener('statusChange', event => onStatus(event.status, event.error?.message)),
      player.addListener('playingChange', ({ isPlaying }) => onPlaying(isPlaying)),
      player.addListener('playToEnd', () => onEnd()),
    ];
    const timer = setTimeout(() => {
      if (player.status !== 'error' && !(player.duration > 0)) onStatus('error', 'nothing has come of it');
    }, PATIENCE_MS);
    return () => {
      clearTimeout(timer);
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [player]);

  useEffect(() => {
    Object.assign(player, {
      loop: shouldLoop,
      muted,
      audioMixingMode: disableFocus ? 'mixWithOthers' : 'auto',
      keepScreenOnWhilePlaying: preventsDisplaySleepDuringVideoPlayback,
      ...(bufferConfig && { bufferOptions: bufferConfig }),
    });
  }, [player, shouldLoop, muted, disableFocus, preventsDisplaySleepDuringVideoPlayback, bufferConfig]);

  const isReady = status === 'readyToPlay';
  useEffect(() => {
    if (pauseVideo) player.pause();
    else if (autoPlay && isReady) player.play();
  }, [player, pauseVideo, autoPlay, isReady]);

  return { player, isBuffering: status === 'loading', hasFailed: status === 'error' };
}
