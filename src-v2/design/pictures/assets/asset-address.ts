import { DEFAULT_ASSET_DOMAIN } from '@/config/build-addresses';

/** Editions whose pictures lie in another folder than their own name says. */
const ZV_ASSET_FOLDER: Readonly<Record<string, string>> = { ulvo: 'drusk' };

/** The address of an edition's picture or animation on the asset host. */
export const remoteAssetAddress = (appName: string, name: string, extension: 'webp' | 'lottie') =>
  `https://${DEFAULT_ASSET_DOMAIN}/media/zv/${ZV_ASSET_FOLDER[appName] ?? appName}/user/${encodeURIComponent(name)}.${extension}`;

export const getCdnImageUrl = (appName: string, name: string) => remoteAssetAddress(appName, name, 'webp');
