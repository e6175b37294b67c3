// All that is loaded on first use, as one chunk.
export { GlimraBannerCarousel } from './banners/GlimraBannerCarousel';
export { AudioPost } from './posts/AudioPost';
export { GlimraMediaItem } from './posts/GlimraMediaItem';
export { GlimraMediaList } from './posts/GlimraMediaList';
export { ImagePost } from './posts/ImagePost';
export { PollingPost } from './posts/PollingPost';
export { TextPost } from './posts/TextPost';
export { HorizontalPlayer } from './video/HorizontalPlayer';
export { ReelPlayerModal } from './video/ReelPlayerModal';
export { VerticalPlayer } from './video/VerticalPlayer';
export { YoutubeVideoPost } from './video/YoutubeVideoPost';
