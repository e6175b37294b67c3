/*
 * Shows a landscape video as a pressable picture in its post frame, with heading, hashtags and
 * like button beneath. A single status decides both the button's label and whether the video runs.
 * Presses, the end of the video, a failure and the sole-playback hook change that status, and
 * PostVideo follows the flag derived from it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GlimraPressable } from '../kit/GlimraPressable';
import { LikeButton } from '../kit/LikeButton';
import { PostFrame } from '../kit/PostFrame';
import { Hashtags, Heading } from '../kit/PostParts';
import { words } from '../kit/words';
import type { MediaItem } from '../media/media-item';
import { viewMedia } from '../media/media-state';
import { useSolePlayback } from '../media/use-sole-playback';
import { PostVideo } from './PostVideo';

const VideoInfo = ({ video }: { video: MediaItem }) => (
  <View style={styles.info}>
    <View style={styles.words}>
      <Heading content={video.content} />
      <Hashtags tags={video.tag} />
    </View>
    <LikeButton mediaId={video.id} tag="horizontal-media-like" />
  </View>
);

/** A landscape video that plays in its card. Starting it is a view; going on after a pause is not. */
export function HorizontalPlayer({ video }: { video: MediaItem }) {
  const [status, setStatus] = useState<'stopped' | 'playing' | 'paused'>('stopped');
  const isPlaying = status === 'playing';
  // Serves both the end and a failure. Dropping `isPlaying` matters after a failure: PostVideo
  // tries to load again only when the flag turns from false to true, which the next press then
  // does.
  const stop = () => setStatus('stopped');
  useSolePlayback(isPlaying, () => setStatus('paused'));

  function toggle() {
    if (status === 'stopped') viewMedia(video.id);
    setStatus(isPlaying ? 'paused' : 'playing');
  }

  const picture = (
    <GlimraPressable
      tag="horizontal-media-play"
      eventProps={{ media_id: video.id }}
      label={isPlaying ? words.pause : words.play}
      onPress={toggle}
      style={styles.video}
    >
      <PostVideo video={video} isPlaying={isPlaying} onEnd={stop} onFailure={stop} />
    </GlimraPressable>
  );
  return (
    <PostFrame item={video} picture={picture} showsTags={false}>
      <VideoInfo video={video} />
    </PostFrame>
  );
}

const styles = StyleSheet.create({
  video: { width: '100%', aspectRatio: 16 / 9 },
  info: { flexDirection: 'row', gap: 12 },
  words: { flex: 1, gap: 8 },
});
