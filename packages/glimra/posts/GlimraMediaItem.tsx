import type { ReactElement } from 'react';
import type { MediaItem } from '../media/media-item';
import { HorizontalPlayer } from '../video/HorizontalPlayer';
import { VerticalPlayer } from '../video/VerticalPlayer';
import { YoutubeVideoPost } from '../video/YoutubeVideoPost';
import { AudioPost } from './AudioPost';
import { ImagePost } from './ImagePost';
import { PollingPost } from './PollingPost';
import { TextPost } from './TextPost';

interface GlimraMediaItemProps {
  item: MediaItem;
  /** The portrait videos through which the rider can swipe from this one. */
  verticalVideos?: MediaItem[];
}

// Keyed, so that a list that reuses its cells never carries a playing clip over to another post.
const posts = new Map<string, (props: GlimraMediaItemProps) => ReactElement>([
  ['Text', ({ item }) => <TextPost key={item.id} content={item} />],
  ['YouTube', ({ item }) => <YoutubeVideoPost key={item.id} content={item} />],
  ['HorizontalVideo', ({ item }) => <HorizontalPlayer key={item.id} video={item} />],
  [
    'VerticalVideo',
    ({ item, verticalVideos }) => (
      <VerticalPlayer key={item.id} video={item} verticalVideos={verticalVideos} />
    ),
  ],
  ['Image', ({ item }) => <ImagePost key={item.id} item={item} />],
  ['Audio', ({ item }) => <AudioPost key={item.id} item={item} />],
  ['Poll', ({ item }) => <PollingPost key={item.id} item={item} />],
]);

export const canBeDrawn = (item: MediaItem) => posts.has(item.media_type);

/** The post of the item's kind; nothing for a kind that this release doesn't know. */
export const GlimraMediaItem = (props: GlimraMediaItemProps) =>
  posts.get(props.item.media_type)?.(props) ?? null;
