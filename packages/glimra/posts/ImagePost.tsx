/*
 * Shows an image post in the common frame, with the picture sized by the proportions that the
 * content states.
 */
import { CachedPicture } from '../kit/CachedPicture';
import { PostFrame } from '../kit/PostFrame';
import { Heading } from '../kit/PostParts';
import { colors } from '../kit/tokens';
import type { MediaItem } from '../media/media-item';

export function ImagePost({ item }: { item: MediaItem }) {
  const { url, width, height } = item.content;
  // A missing or zero side falls back to 16:9, which also avoids a division by zero; 800 by 400
  // gives 2.
  const aspectRatio = width && height ? width / height : 16 / 9;
  return (
    <PostFrame
      item={item}
      backgroundColor={colors.red500}
      likeSource="image-media-like"
      viewOnSight={{ event: 'image-media-view' }}
      picture={
        <CachedPicture
          mediaId={item.id}
          url={url}
          resizeMode="contain"
          style={{ width: '100%', aspectRatio }}
        />
      }
    >
      <Heading content={item.content} />
    </PostFrame>
  );
}
