import { Asset } from 'expo-asset';
import { afterFirstContentFrame } from '@/app/launch/first-frame';

/**
 * Gives the app's faces the letters of other scripts. The browser loads a script's
 * file when its first letter shows.
 */
export async function addScriptFonts(families: readonly string[]) {
  await afterFirstContentFrame();
  const { scriptFaces } = await import('./script-faces');
  for (const { letters, text, strong } of scriptFaces) {
    for (const family of families) {
      const { uri } = Asset.fromModule(/bold/i.test(family) ? strong : text);
      document.fonts.add(new FontFace(family, `url("${uri}")`, { unicodeRange: letters, display: 'swap' }));
    }
  }
}
