/*
 * Shows an audio post: its title and a player inside the common post frame. The status lives here
 * and goes down to the player, which hands each change back through `buttonClick`, so the two stay
 * equal.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { GlimraText } from '../kit/GlimraText';
import { PostFrame } from '../kit/PostFrame';
import { colors } from '../kit/tokens';
import { useCachedMedia } from '../media/media-cache';
import type { MediaItem } from '../media/media-item';
import { AudioPlayer } from './AudioPlayer';
import type { ClipStatus } from './use-clip';

export function AudioPost({ item }: { item: MediaItem }) {
  const { url, title } = item.content;
  // Falls back to the post's own address as long as the hook gives no address.
  const audioUri = useCachedMedia(item.id, url) ?? url;
  const [status, setStatus] = useState<ClipStatus>('idle');
  return (
    <PostFrame item={item} likeSource="audio-media-like" viewOnSight={{ event: 'audio-media-view' }}>
      <GlimraText text={title} typography="subHead900" />
      <AudioPlayer audioUri={audioUri} status={status} buttonClick={setStatus} style={styles.box} />
    </PostFrame>
  );
}

const styles = StyleSheet.create({
  box: { padding: 10, borderRadius: 16, borderWidth: 1, borderColor: colors.neutral400 },
});
