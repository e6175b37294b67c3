import { getCdnImageUrl } from './asset-address';
import { packagedManifest } from './packaged-manifest';

/**
 * Where a picture comes from: `uri` is shown directly, `url` is fetched through the cache. Empty if nowhere.
 */
export interface ResolvedImage {
  uri?: string;
  url?: string;
}

const manifest = packagedManifest('image_manifest.json', 'assetUtils:readManifest');
const loadImageManifest = manifest.load;

const LOCAL = /^(?:data:|blob:|(?:file|content|ph|assets-library):\/\/)/;

/** Nothing means that the list of packaged pictures has to be read first: `resolveAsset` does that. */
export function resolveAssetSync(image: unknown, appName: string): ResolvedImage | undefined {
  if (typeof image !== 'string' || !image) return {};
  if (/^https?:\/\//.test(image)) return { url: image };
  if (LOCAL.test(image)) return { uri: image };
  const packaged = manifest.get();
  if (!packaged) return undefined;
  return packaged.get(image) ? { uri: image } : { url: getCdnImageUrl(appName, image) };
}

export async function resolveAsset(image: unknown, appName: string): Promise<ResolvedImage> {
  const resolved = resolveAssetSync(image, appName);
  if (resolved) return resolved;
  await loadImageManifest();
  return resolveAssetSync(image, appName) ?? {};
}

/** @public No screen asks for it. */
export const checkAssetExists = async (name: string) => Boolean((await loadImageManifest()).get(name));

/** An image's name or address as text, also where it comes as a source record. */
export function toImageString(value: unknown): string {
  if (typeof value === 'string') return value;
  const uri = typeof value === 'object' && value !== null && 'uri' in value ? value.uri : '';
  return typeof uri === 'string' ? uri : '';
}
