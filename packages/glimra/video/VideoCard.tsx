/*
 * Fills one page with a video and lays a back button, title, description, view count and like
 * button over it. The parent says whether the page may play, and the card adds a pause of its own;
 * the video runs only if both allow it. The safe-area insets are added to the distances from the
 * edges, so the controls and the progress bar stay clear of notches and system bars.
 */
import { useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { GlimraImage } from '../kit/GlimraImage';
import { GlimraPressable } from '../kit/GlimraPressable';
import { GlimraText } from '../kit/GlimraText';
import { LikeButton } from '../kit/LikeButton';
import { colors } from '../kit/tokens';
import { words } from '../kit/words';
import type { MediaItem } from '../media/media-item';
import { PostVideo } from './PostVideo';

interface VideoCardProps {
  video: MediaItem;
  /**
   * Height of one page. It has to equal the pager's snap step, or the pages would drift out of
   * place.
   */
  listHeight: number;
  /**
   * Tells that this page is the one in view, not that the video is running: the person may have
   * paused it.
   */
  isPlaying: boolean;
  onBackPress: () => void;
}

/** A count written short: 1.5K, 2.5M. */
export function parseMediaNumber(count: number) {
  // 999 stays "999" and 1500 gives "1.5K". The decimal is kept even when it is zero, so 2000 gives
  // "2.0K".
  if (count < 1000) return String(count);
  return count < 1_000_000 ? `${(count / 1000).toFixed(1)}K` : `${(count / 1_000_000).toFixed(1)}M`;
}

/** A browser snaps to elements, not to intervals. */
const snapPoint: object | undefined = Platform.select({
  web: { scrollSnapAlign: 'start', scrollSnapStop: 'always' },
});

/** One page of the pager. A press pauses it. */
export function VideoCard({ video, listHeight, isPlaying, onBackPress }: VideoCardProps) {
  const { top, bottom } = useSafeAreaInsets();
  // Also set when the video fails. The button then offers to play, and the next press hands
  // PostVideo a fresh play flag, which makes it try again.
  const [isPaused, setIsPaused] = useState(false);
  // A page that is left forgets its pause and so plays at once when the person comes back. Setting
  // state while rendering makes React render this card again straight away, before its children;
  // the second time the condition is false, so it doesn't go round.
  if (isPaused && !isPlaying) setIsPaused(false);
  const { title, description } = video.content;

  return (
    <View testID={`reel-${video.id}`} style={[{ height: listHeight }, snapPoint]}>
      <GlimraPressable
        tag="reel-play-pause"
        eventProps={{ media_id: video.id }}
        label={isPaused ? words.play : words.pause}
        onPress={() => setIsPaused(!isPaused)}
        style={StyleSheet.absoluteFill}
      >
        <PostVideo
          video={video}
          isPlaying={isPlaying && !isPaused}
          onFailure={() => setIsPaused(true)}
          barOffset={bottom + 20}
        />
      </GlimraPressable>
      <GlimraPressable
        tag="reel-back"
        label={words.back}
        onPress={onBackPress}
        style={[styles.back, { top: top + 12 }]}
      >
        <GlimraImage icon="vr_ic_chevron_left" tintColor={colors.neutral100} />
      </GlimraPressable>
      <View style={[styles.info, { bottom: bottom + 44 }]}>
        <View style={styles.words}>
          <GlimraText text={title} typography="subHead900" numberOfLines={2} style={styles.text} />
          {description && (
            <GlimraText text={description} typography="caption800" numberOfLines={3} style={styles.text} />
          )}
          {video.view_count !== undefined && (
            <View style={styles.views}>
              <GlimraImage icon="vr_ic_eye" width={16} height={16} tintColor={colors.neutral100} />
              <GlimraText
                text={words.views}
                args={[parseMediaNumber(video.view_count)]}
                typography="caption800"
                style={styles.text}
              />
            </View>
          )}
        </View>
        <LikeButton mediaId={video.id} tag="vertical-media-like" />
      </View>
    </View>
  );
}

/**
 * `back` has no `top` and `info` no `bottom` here, because both depend on the insets and are added
 * while rendering. A radius of 22 on a side of 44 makes the back button a circle.
 */
const styles = StyleSheet.create({
  back: {
    position: 'absolute',
    start: 16,
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#000A',
  },
  info: {
    position: 'absolute',
    start: 16,
    end: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: 18,
    backgroundColor: '#000B',
  },
  words: { flex: 1, gap: 4 },
  text: { color: colors.neutral100 },
  views: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
