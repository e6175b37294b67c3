/*
 * Draws a portrait video's card, with the thumbnail on one half and words and like button on the
 * other. The video doesn't play in the card: a press counts a view and builds a queue that starts
 * with this video, and the queue is handed to the full-screen pager. The same state says whether
 * the pager is open, and closing clears it.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CachedPicture } from '../kit/CachedPicture';
import { GlimraPressable } from '../kit/GlimraPressable';
import { LikeButton } from '../kit/LikeButton';
import { PostFrame } from '../kit/PostFrame';
import { Hashtags, Heading } from '../kit/PostParts';
import { words } from '../kit/words';
import type { MediaItem } from '../media/media-item';
import { viewMedia } from '../media/media-state';
import { ReelPlayerModal } from './ReelPlayerModal';
import { PlayBadge } from './VideoParts';

interface VerticalPlayerProps {
  video: MediaItem;
  /**
   * Without it, or with an empty list, the pager holds this video alone.
   */
  verticalVideos?: MediaItem[];
}

/** The videos from this one on, then those before it. */
export function reelQueue(video: MediaItem, verticalVideos: MediaItem[] = []) {
  if (verticalVideos.length === 0) return [video];
  // For a video that isn't in the list `findIndex` gives -1, and `slice(-1)` would put the last
  // entry first. Raised to 0, the list keeps its order, and the pressed video isn't added to it.
  const start = Math.max(
    0,
    verticalVideos.findIndex(({ id }) => id === video.id),
  );
  return [...verticalVideos.slice(start), ...verticalVideos.slice(0, start)];
}

/** The card of a portrait video, which opens the pager. */
export function VerticalPlayer({ video, verticalVideos }: VerticalPlayerProps) {
  // Undefined while the pager is closed. Each opening mounts a new pager, which therefore begins
  // at page 0 again. The order is fixed at the press, so a list that changes meanwhile doesn't
  // move the pages under the person's finger.
  const [queue, setQueue] = useState<MediaItem[]>();
  function open() {
    viewMedia(video.id);
    setQueue(reelQueue(video, verticalVideos));
  }

  return (
    <PostFrame item={video} showsTags={false}>
      <View style={styles.row}>
        <View style={styles.half}>
          <GlimraPressable
            tag="vertical-media-play"
            eventProps={{ media_id: video.id }}
            label={words.play}
            onPress={open}
            style={styles.thumbnail}
          >
            <CachedPicture
              mediaId={`${video.id}-thumbnail`}
              url={video.content.thumbnail}
              style={StyleSheet.absoluteFill}
            />
            <LinearGradient colors={['#0003', '#0000', '#0000', '#0004']} style={StyleSheet.absoluteFill} />
            <PlayBadge />
          </GlimraPressable>
        </View>
        <View style={styles.half}>
          <Heading content={video.content} />
          <Hashtags tags={video.tag} />
          <View style={styles.like}>
            <LikeButton mediaId={video.id} tag="vertical-media-like" />
          </View>
        </View>
      </View>
      {queue && <ReelPlayerModal visible videos={queue} onClose={() => setQueue(undefined)} />}
    </PostFrame>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 16 },
  half: { flex: 1, gap: 8 },
  thumbnail: { width: '100%', aspectRatio: 0.5625, borderRadius: 14, overflow: 'hidden' },
  like: { marginTop: 'auto' },
});
