/*
 * Shows a YouTube post as a thumbnail that a press turns into the embedded player. One status
 * carries it from thumbnail through loading to ready, and back to the thumbnail at the end or when
 * the sole-playback hook calls. An unusable id, a player error or too long a wait leads to failed.
 * The player is mounted only while loading or ready, so leaving those two states is what stops it.
 * Title and picture are fetched separately, and the post is drawn without them until they come.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { CachedPicture } from '../kit/CachedPicture';
import { GlimraPressable } from '../kit/GlimraPressable';
import { GlimraText } from '../kit/GlimraText';
import { PostFrame } from '../kit/PostFrame';
import { hashtagsOf } from '../kit/PostParts';
import { words } from '../kit/words';
import type { MediaItem } from '../media/media-item';
import { logMediaEvent, viewMedia } from '../media/media-state';
import { useSolePlayback } from '../media/use-sole-playback';
import { Failure, PlayBadge, Waiting } from './VideoParts';
import { YoutubePlayer } from './YoutubePlayer';
import { extractYouTubeVideoId, getYoutubeMeta, isYouTubeVideoId } from './youtube';

/** A player that isn't ready by then won't be. */
const PATIENCE_MS = 15_000;

/**
 * Stays undefined for an unusable id and when the fetch fails; a failure is logged but doesn't
 * keep the video from being played.
 */
function useYoutubeMeta(id: string, videoId: string) {
  const [meta, setMeta] = useState<Awaited<ReturnType<typeof getYoutubeMeta>>>();
  useEffect(() => {
    if (!isYouTubeVideoId(videoId)) return;
    // Drops an answer that comes after unmounting or for a former id, which could otherwise
    // replace the newer one.
    let isWanted = true;
    getYoutubeMeta(videoId).then(
      found => isWanted && setMeta(found),
      () => logMediaEvent('error_getting_youtube_meta_data', { id, videoId }),
    );
    return () => {
      isWanted = false;
    };
  }, [id, videoId]);
  return meta;
}

export function YoutubeVideoPost({ content: item }: { content: MediaItem }) {
  const windowWidth = useWindowDimensions().width;
  // A window 360 wide gives 312 by 184.5.
  const size = { width: windowWidth - 48, height: (windowWidth - 32) * 0.5625 };
  const videoId = extractYouTubeVideoId(item.content.url);
  const meta = useYoutubeMeta(item.id, videoId);
  const [status, setStatus] = useState<'thumbnail' | 'loading' | 'ready' | 'failed'>('thumbnail');
  // Includes 'loading', because the player has to be mounted in order to become ready.
  const play = status === 'loading' || status === 'ready';
  useSolePlayback(play, () => setStatus('thumbnail'));

  const giveUp = useEffectEvent(() => setStatus('failed'));
  useEffect(() => {
    // Any change of status clears the timer, so a player that gets ready in time isn't given up
    // later.
    if (status !== 'loading') return;
    const timer = setTimeout(() => giveUp(), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [status]);

  function start() {
    // Checked before the view is counted, so an unusable id adds none. After a failure the same
    // press leads here again and is a new try.
    if (!isYouTubeVideoId(videoId)) return setStatus('failed');
    setStatus('loading');
    viewMedia(item.id);
  }
  function onEnded() {
    // Unmounts the player, so the next press loads it afresh and counts another view.
    setStatus('thumbnail');
    logMediaEvent('media_watched_fully', { id: item.id });
  }

  const picture = (
    <View style={[styles.screen, size]}>
      {play ? (
        <YoutubePlayer
          videoId={videoId}
          {...size}
          onReady={() => setStatus('ready')}
          onEnded={onEnded}
          onError={() => setStatus('failed')}
        />
      ) : (
        <GlimraPressable
          tag="youtube-media-play"
          eventProps={{ media_id: item.id }}
          label={status === 'failed' ? undefined : words.play}
          onPress={start}
          style={size}
        >
          <CachedPicture mediaId={`${item.id}-thumbnail`} url={meta?.thumbnail_url} style={size} />
          {status === 'failed' ? (
            <Failure text={isYouTubeVideoId(videoId) ? words.youTubeUnreachable : words.cannotPlay} />
          ) : (
            <PlayBadge />
          )}
        </GlimraPressable>
      )}
      {status === 'loading' && <Waiting />}
    </View>
  );
  return (
    <PostFrame item={item} picture={picture} showsTags={false} likeSource="youtube-media-like">
      <GlimraText text={meta?.title} typography="subHead900">
        {hashtagsOf(item.tag, '  ')}
      </GlimraText>
    </PostFrame>
  );
}

const styles = StyleSheet.create({
  screen: { alignSelf: 'center', marginTop: 8, borderRadius: 14, overflow: 'hidden' },
});
