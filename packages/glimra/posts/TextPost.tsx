/*
 * Draws a text item as an announcement: a fixed icon and label, then the item's own text, all
 * inside the frame that is handed the whole item.
 */
import { GlimraText } from '../kit/GlimraText';
import { PostFrame } from '../kit/PostFrame';
import { KindHeader } from '../kit/PostParts';
import { words } from '../kit/words';
import type { MediaItem } from '../media/media-item';

export const TextPost = ({ content: item }: { content: MediaItem }) => (
  <PostFrame item={item} likeSource="text-media-like" viewOnSight={{}}>
    <KindHeader icon="vr_ic_announcement" label={words.announcement} />
    <GlimraText text={item.content.text} typography="body800" style={{ lineHeight: 21 }} />
  </PostFrame>
);
