/*
 * Plays a post's video as a flag from the parent tells it. The outer component fetches the file
 * when the flag is first set, keeps the thumbnail beneath, and lays a failure text, play badge or
 * waiting sign on top. The inner one is mounted only while there is an address, and drives the
 * expo-video player. Neither changes the flag: the end and failures go up through callbacks, and
 * the parent answers with a new flag.
 */
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CachedPicture } from '../kit/CachedPicture';
import { colors } from '../kit/tokens';
import { words } from '../kit/words';
import { loadVideo } from '../media/media-cache';
import type { MediaItem } from '../media/media-item';
import { logMediaEvent } from '../media/media-state';
import { Failure, PlayBadge, ProgressBar, Waiting } from './VideoParts';

interface PostVideoProps {
  video: MediaItem;
  isPlaying: boolean;
  /** Without it the video starts over when it ends. */
  onEnd?: () => void;
  /** The video can't be played. It says so until `isPlaying` is set anew. */
  onFailure?: () => void;
  /** How far the progress bar stands above the lower edge. */
  barOffset?: number;
}

/**
 * Undefined before the first play, then a download with or without a known percentage, then an
 * address or 'failed'. As one value it can't say that a video is both loaded and failed.
 */
type Loading = { percent?: number } | { address: string } | 'failed';

/** A video of either shape, filling its parent. It is downloaded when it is first played. */
export function PostVideo({ video, isPlaying, onEnd, onFailure, barOffset = 14 }: PostVideoProps) {
  const { id, content } = video;
  const [loading, setLoading] = useState<Loading>();
  const address = typeof loading === 'object' && 'address' in loading ? loading.address : undefined;
  function fail() {
    setLoading('failed');
    onFailure?.();
  }

  const load = useEffectEvent(async () => {
    // Pausing and going on during a download doesn't start a second one, and a loaded address is
    // kept. Only 'failed' passes, which makes the next play a new try.
    if (loading && loading !== 'failed') return;
    if (!content.url) return fail();
    setLoading({});
    setLoading({ address: await loadVideo(id, content.url, percent => setLoading({ percent })) });
  });
  useEffect(() => {
    if (isPlaying) void load();
  }, [isPlaying]);

  return (
    <View style={styles.frame}>
      {content.thumbnail && (
        <CachedPicture mediaId={`${id}-thumbnail`} url={content.thumbnail} style={StyleSheet.absoluteFill} />
      )}
      {address && (
        <Playback
          id={id}
          address={address}
          isPlaying={isPlaying}
          onEnd={onEnd}
          barOffset={barOffset}
          onFailure={fail}
        />
      )}
      {loading === 'failed' ? (
        <Failure text={words.cannotPlay} />
      ) : !isPlaying ? (
        <PlayBadge />
      ) : (
        loading && !('address' in loading) && <Waiting percent={loading.percent} />
      )}
    </View>
  );
}

interface PlaybackProps extends Pick<PostVideoProps, 'isPlaying' | 'onEnd' | 'barOffset'> {
  id: string;
  address: string;
  onFailure: () => void;
}

function Playback({ id, address, isPlaying, onEnd, onFailure, barOffset }: PlaybackProps) {
  const player = useVideoPlayer({ uri: address }, created => {
    // In seconds. At the library's default of 0 no `timeUpdate` would come and the progress bar
    // would stand still.
    created.timeUpdateEventInterval = 0.25;
  });
  // A player that is ready from the beginning may send no further `statusChange`, so its present
  // status is the starting value.
  const [isReady, setIsReady] = useState(player.status === 'readyToPlay');
  const [fraction, setFraction] = useState(0);

  const onStatus = useEffectEvent((status: string) => {
    if (status === 'error') onFailure();
    if (status === 'readyToPlay') setIsReady(true);
  });
  const onPlayedToEnd = useEffectEvent(() => {
    // An end that is reported after the parent has paused the video neither counts as watched nor
    // starts it over.
    if (!isPlaying) return;
    logMediaEvent('media_watched_fully', { id });
    setFraction(0);
    if (!onEnd) return player.replay();
    player.pause();
    // Seeks back by as much as has been played, to 0, so that the same player can start from the
    // beginning at the next press.
    player.seekBy(-player.currentTime);
    onEnd();
  });
  useEffect(() => {
    // For the bar, 15 of 60 seconds give 0.25. While position and duration are both 0 the division
    // gives NaN, which `|| 0` turns into an empty bar.
    const subscriptions = [
      player.addListener('statusChange', ({ status }) => onStatus(status)),
      player.addListener('timeUpdate', ({ currentTime }) => setFraction(currentTime / player.duration || 0)),
      player.addListener('playToEnd', () => onPlayedToEnd()),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [player]);

  // Depends on readiness too, so a play asked for while the player is still loading takes effect
  // as soon as it is ready.
  useEffect(() => {
    if (isPlaying && isReady) player.play();
    else player.pause();
  }, [player, isPlaying, isReady]);

  return (
    <View pointerEvents="none" style={StyleSheet.absoluteFill}>
      <VideoView
        player={player}
        nativeControls={false}
        playsInline
        contentFit="cover"
        surfaceType="textureView"
        style={styles.video}
      />
      {isPlaying && !isReady && <Waiting />}
      <View style={[styles.bar, { bottom: barOffset }]}>
        <ProgressBar fraction={fraction} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { position: 'absolute', inset: 0, overflow: 'hidden', backgroundColor: colors.neutral1000 },
  video: { width: '100%', height: '100%' },
  bar: { position: 'absolute', start: 16, end: 16 },
});
