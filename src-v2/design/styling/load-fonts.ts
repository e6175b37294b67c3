/*
 * Ties each family name that styles use to a bundled font file and registers them all, first the
 * app's faces and then those of other scripts under the same names. The keys have to match the
 * values in the font family tables letter for letter, or a text asks for a face that nobody
 * registered. Several names may share one file.
 */
import { AnekTamil_400Regular } from '@expo-google-fonts/anek-tamil/400Regular';
import { AzeretMono_400Regular } from '@expo-google-fonts/azeret-mono/400Regular';
import { AzeretMono_700Bold } from '@expo-google-fonts/azeret-mono/700Bold';
import { GeistMono_600SemiBold } from '@expo-google-fonts/geist-mono/600SemiBold';
import { Inter_600SemiBold } from '@expo-google-fonts/inter/600SemiBold';
import { PlusJakartaSans_400Regular } from '@expo-google-fonts/plus-jakarta-sans/400Regular';
import { PlusJakartaSans_500Medium } from '@expo-google-fonts/plus-jakarta-sans/500Medium';
import { PlusJakartaSans_600SemiBold } from '@expo-google-fonts/plus-jakarta-sans/600SemiBold';
import { PlusJakartaSans_700Bold } from '@expo-google-fonts/plus-jakarta-sans/700Bold';
import { PlusJakartaSans_800ExtraBold } from '@expo-google-fonts/plus-jakarta-sans/800ExtraBold';
import { addFaces } from './add-faces';
import { addScriptFonts } from './script-fonts';

/** Families that aren't free take the nearest one that is. */
const faces = {
  'PlusJakartaSans-Regular': PlusJakartaSans_400Regular,
  'PlusJakartaSans-Medium': PlusJakartaSans_500Medium,
  'PlusJakartaSans-SemiBold': PlusJakartaSans_600SemiBold,
  'PlusJakartaSans-Bold': PlusJakartaSans_700Bold,
  'PlusJakartaSans-ExtraBold': PlusJakartaSans_800ExtraBold,
  'PaceSans-Semibold': PlusJakartaSans_700Bold,
  'TimelessSerif-Light': PlusJakartaSans_400Regular,
  'Cover-Medium': PlusJakartaSans_500Medium,
  'Inter-Semibold': Inter_600SemiBold,
  'GeistMono-SemiBold': GeistMono_600SemiBold,
  'AnekTamil-Regular': AnekTamil_400Regular,
  'AzeretMono-Regular': AzeretMono_400Regular,
  'AzeretMono-Bold': AzeretMono_700Bold,
  'DepartureMono-Regular': AzeretMono_400Regular,
  'LED Dot-Matrix': GeistMono_600SemiBold,
};

/** Loads the faces. Until they are there, texts stand in the system's own. */
export async function loadFonts() {
  // A face that fails to load rejects here, so the script fonts are skipped and the caller gets
  // the error.
  await addFaces(faces);
  // On the web each name gets the extra letters too, in the heavier cut if it contains "bold" in
  // any case: "Inter-Semibold" does, "LED Dot-Matrix" doesn't.
  await addScriptFonts(Object.keys(faces));
}
