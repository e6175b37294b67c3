import { Inter_500Medium } from '@expo-google-fonts/inter/500Medium';
import { Inter_700Bold } from '@expo-google-fonts/inter/700Bold';
import { NotoSansArabic_500Medium } from '@expo-google-fonts/noto-sans-arabic/500Medium';
import { NotoSansArabic_700Bold } from '@expo-google-fonts/noto-sans-arabic/700Bold';
import { NotoSansBengali_500Medium } from '@expo-google-fonts/noto-sans-bengali/500Medium';
import { NotoSansBengali_700Bold } from '@expo-google-fonts/noto-sans-bengali/700Bold';
import { NotoSansDevanagari_500Medium } from '@expo-google-fonts/noto-sans-devanagari/500Medium';
import { NotoSansDevanagari_700Bold } from '@expo-google-fonts/noto-sans-devanagari/700Bold';
import { NotoSansGujarati_500Medium } from '@expo-google-fonts/noto-sans-gujarati/500Medium';
import { NotoSansGujarati_700Bold } from '@expo-google-fonts/noto-sans-gujarati/700Bold';
import { NotoSansKannada_500Medium } from '@expo-google-fonts/noto-sans-kannada/500Medium';
import { NotoSansKannada_700Bold } from '@expo-google-fonts/noto-sans-kannada/700Bold';
import { NotoSansMalayalam_500Medium } from '@expo-google-fonts/noto-sans-malayalam/500Medium';
import { NotoSansMalayalam_700Bold } from '@expo-google-fonts/noto-sans-malayalam/700Bold';
import { NotoSansOriya_500Medium } from '@expo-google-fonts/noto-sans-oriya/500Medium';
import { NotoSansOriya_700Bold } from '@expo-google-fonts/noto-sans-oriya/700Bold';
import { NotoSansTamil_500Medium } from '@expo-google-fonts/noto-sans-tamil/500Medium';
import { NotoSansTamil_700Bold } from '@expo-google-fonts/noto-sans-tamil/700Bold';
import { NotoSansTelugu_500Medium } from '@expo-google-fonts/noto-sans-telugu/500Medium';
import { NotoSansTelugu_700Bold } from '@expo-google-fonts/noto-sans-telugu/700Bold';

/** The faces of the scripts that the app's own faces lack, for its lighter and for its heavier texts. */
export const scriptFaces = [
  {
    letters: 'U+0900-097F, U+1CD0-1CFF, U+A8E0-A8FF',
    text: NotoSansDevanagari_500Medium,
    strong: NotoSansDevanagari_700Bold,
  },
  { letters: 'U+0980-09FF', text: NotoSansBengali_500Medium, strong: NotoSansBengali_700Bold },
  { letters: 'U+0A80-0AFF', text: NotoSansGujarati_500Medium, strong: NotoSansGujarati_700Bold },
  { letters: 'U+0B00-0B7F', text: NotoSansOriya_500Medium, strong: NotoSansOriya_700Bold },
  { letters: 'U+0B80-0BFF', text: NotoSansTamil_500Medium, strong: NotoSansTamil_700Bold },
  { letters: 'U+0C00-0C7F', text: NotoSansTelugu_500Medium, strong: NotoSansTelugu_700Bold },
  { letters: 'U+0C80-0CFF', text: NotoSansKannada_500Medium, strong: NotoSansKannada_700Bold },
  { letters: 'U+0D00-0D7F', text: NotoSansMalayalam_500Medium, strong: NotoSansMalayalam_700Bold },
  {
    letters: 'U+0600-06FF, U+0750-077F, U+FB50-FDFF, U+FE70-FEFC',
    text: NotoSansArabic_500Medium,
    strong: NotoSansArabic_700Bold,
  },
  { letters: 'U+0400-052F', text: Inter_500Medium, strong: Inter_700Bold },
];
