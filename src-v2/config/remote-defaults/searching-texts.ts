/*
 * Supplies the titles that rotate while a ride is searched for, in a plain and a boosted version
 * that are the same in every city. A function weaves a further title about women drivers into such
 * a list.
 */
import { everyCity } from './cities';

/** A title that shows for a while during the search for a ride. */
export interface RotatingText {
  /** Seconds. */
  duration: number;
  /** By short language code; "en" serves the languages that have none. */
  texts: Record<string, string>;
  zoomLevel: number;
}

/**
 * Gives an English text only, so other languages fall back to it.
 */
const entry = (en: string, zoomLevel: number): RotatingText => ({ duration: 6, texts: { en }, zoomLevel });

export const defaultRotatingTextConfig = everyCity([
  entry('Finding rides near you', 17),
  entry('Asking drivers close by', 16),
  entry('Checking a few streets further', 15),
  entry('Still looking, thanks for waiting', 14),
]);

export const defaultBoostedRotatingTextConfig = everyCity([
  entry('Your tip is on its way to drivers', 17),
  entry('Drivers see your tip first', 16),
  entry('Looking for the quickest driver', 15),
]);

/**
 * The vehicle word goes in untranslated: "Bike" stays "Bike" in all languages.
 */
const womenDriverTexts = (vehicle: string) => ({
  en: `Trying for a ${vehicle} Didi first, hold on a moment`,
  kn: `ಮೊದಲು ${vehicle} ದೀದಿ ಗಾಗಿ ಪ್ರಯತ್ನಿಸುತ್ತಿದ್ದೇವೆ, ಸ್ವಲ್ಪ ಕಾಯಿರಿ`,
  hi: `पहले ${vehicle} दीदी की कोशिश कर रहे हैं, थोड़ा रुकिए`,
  ta: `முதலில் ${vehicle} தீதி முயற்சிக்கிறோம், ஒரு நிமிடம் பொறுங்கள்`,
  te: `ముందు ${vehicle} దీదీ కోసం ప్రయత్నిస్తున్నాం, ఒక్క క్షణం ఆగండి`,
  bn: `প্রথমে ${vehicle} দিদি খুঁজছি, একটু অপেক্ষা করুন`,
  ml: `ആദ്യം ${vehicle} ദീദി ശ്രമിക്കുന്നു, ഒരു നിമിഷം കാത്തിരിക്കുക`,
  od: `ପ୍ରଥମେ ${vehicle} ଦୀଦୀ ଖୋଜୁଛୁ, ଏକ ମୁହୂର୍ତ୍ତ ଅପେକ୍ଷା କରନ୍ତୁ`,
  nl: `Eerst een ${vehicle} Didi proberen, even geduld`,
  de: `Versuche zuerst eine ${vehicle} Didi, einen Moment bitte`,
  fr: `On essaie d'abord une ${vehicle} Didi, patientez un instant`,
  fi: `Yritetään ensin ${vehicle} Didiä, odota hetki`,
  sv: `Försöker först med en ${vehicle} Didi, vänta ett ögonblick`,
  gu: `પહેલા ${vehicle} દીદી શોધી રહ્યા છીએ, એક ક્ષણ રાહ જુઓ`,
  ar: `نحاول إيجاد سائقة ${vehicle} أولاً، انتظر لحظة`,
  ru: `Сначала ищем ${vehicle} Didi, подождите немного`,
  so: `Marka hore ${vehicle} Didi raadineynaa, sug daqiiqad`,
  mr: `आधी ${vehicle} दीदीचा प्रयत्न करत आहोत, थोडं थांबा`,
  kha: `Nyngkong dang pyrshang ia ${vehicle} Didi, ap shi khyndiat`,
});

const WOMEN_DRIVER_EVERY = 3;

/** The texts for searches that ask women drivers first: every few entries one says so. */
export function getFemaleRotatingTextConfig(list: readonly RotatingText[], vehicleKind = ''): RotatingText[] {
  // The match is case-sensitive and BIKE is tested before AUTO. Whatever contains neither, the
  // default empty string included, counts as a cab.
  const vehicle = vehicleKind.includes('BIKE') ? 'Bike' : vehicleKind.includes('AUTO') ? 'Auto' : 'Cab';
  const womenDriver: RotatingText = { duration: 6, texts: womenDriverTexts(vehicle), zoomLevel: 18 };
  // The extra title goes before indexes 0, 3, 6 and so on. Four texts therefore become six
  // entries: women, 0, 1, 2, women, 3. An empty list stays empty, and the given list is not
  // changed.
  return list.flatMap((text, index) => (index % WOMEN_DRIVER_EVERY === 0 ? [womenDriver, text] : [text]));
}
