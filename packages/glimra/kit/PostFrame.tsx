import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { MediaItem } from '../media/media-item';
import { logMediaEvent, viewMedia } from '../media/media-state';
import { LikeButton } from './LikeButton';
import { Hashtags, Separator } from './PostParts';
import { colors } from './tokens';
import { VisibilitySensor } from './VisibilitySensor';

interface PostFrameProps {
  item: MediaItem;
  /** Reaches the card's edges, above all else. */
  picture?: ReactNode;
  backgroundColor?: string;
  /** Ends the card with a like button, whose `tag` this is. */
  likeSource?: string;
  /** Off where the content places the tags itself. */
  showsTags?: boolean;
  /**
   * For a post that is viewed by being on screen, not by being played; `event` is logged along with the view.
   */
  viewOnSight?: { event?: string };
  children: ReactNode;
}

/** The card around every post. */
export function PostFrame({
  item,
  picture,
  backgroundColor = colors.neutral200,
  likeSource,
  showsTags = true,
  viewOnSight,
  children,
}: PostFrameProps) {
  const card = (
    <View testID={`post-${item.id}`} style={[styles.card, { backgroundColor }]}>
      {picture}
      <View style={styles.body}>
        {children}
        {showsTags && <Hashtags tags={item.tag} />}
        {likeSource && (
          <>
            <Separator />
            <LikeButton mediaId={item.id} tag={likeSource} />
          </>
        )}
      </View>
    </View>
  );
  if (!viewOnSight) return card;

  function onPercentChange(percent: number) {
    if (percent !== 100) return;
    viewMedia(item.id);
    if (viewOnSight?.event) logMediaEvent(viewOnSight.event, { media_id: item.id });
  }
  return (
    <VisibilitySensor triggerOnce threshold={{ top: 100 }} onPercentChange={onPercentChange}>
      {card}
    </VisibilitySensor>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 20, overflow: 'hidden' },
  body: { gap: 12, padding: 16 },
});
