// The package's entry: the app imports nothing else of it.
import { GlimraAPI } from './glimra-api';
import { onFirstUse } from './on-first-use';

export { type ChannelOptIns, formatArg, GlimraAPI, type GlimraChannel, GlimraChannels } from './glimra-api';
export { applyJsonLogic, evaluateCondition } from './json-logic';
export type { MediaItem } from './media/media-item';
export type { GlimraHost } from './module/service';
export { GlimraInAppPopup } from './popup/GlimraInAppPopup';
export { GlimraOverlay } from './popup/GlimraOverlay';
export { GlimraNotModifiedError, getTranslations } from './translations';

/** The operator's posts, newest first. Without a connection, the ones that came last. */
export const getMediaItems = async () => (await import('./media/media-item')).fetchMediaItems();

export const AudioPost = onFirstUse('AudioPost');
export const GlimraBannerCarousel = onFirstUse('GlimraBannerCarousel');
export const GlimraMediaItem = onFirstUse('GlimraMediaItem');
export const GlimraMediaList = onFirstUse('GlimraMediaList');
export const HorizontalPlayer = onFirstUse('HorizontalPlayer');
export const ImagePost = onFirstUse('ImagePost');
export const PollingPost = onFirstUse('PollingPost');
export const ReelPlayerModal = onFirstUse('ReelPlayerModal');
export const TextPost = onFirstUse('TextPost');
export const VerticalPlayer = onFirstUse('VerticalPlayer');
export const YoutubeVideoPost = onFirstUse('YoutubeVideoPost');

// biome-ignore lint/style/noDefaultExport: part of the package's interface
export default GlimraAPI;
