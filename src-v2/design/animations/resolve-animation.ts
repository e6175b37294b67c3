import { remoteAssetAddress } from '../pictures/assets/asset-address';
import { packagedManifest } from '../pictures/assets/packaged-manifest';

/** The path of an animation that came with the app, or a web or file address. */
export type AnimationSource = string | { uri: string };

const manifest = packagedManifest('lottie_manifest.json', 'lottieUtils:readManifest');
const loadLottieManifest = manifest.load;

export const isResolvedLottieUri = (text: string) => /^(?:https?|file):\/\//.test(text);

export async function resolveLottieSource(
  name: string | undefined,
  appName: string,
): Promise<AnimationSource> {
  if (!name) return { uri: '' };
  if (isResolvedLottieUri(name)) return { uri: name };
  const ending = (await loadLottieManifest()).get(name);
  return ending ? `lottie/${name}${ending}` : { uri: remoteAssetAddress(appName, name, 'lottie') };
}
