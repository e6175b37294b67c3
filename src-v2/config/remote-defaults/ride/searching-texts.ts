/*
 * Holds the titles that rotate while a ride is being searched for, one list for ordinary searches
 * and one for searches boosted by a tip. Both lists are built from the same small entry helper and
 * handed out by city. For searches that ask women drivers first, getFemaleRotatingTextConfig takes
 * such a list and returns a new one with an extra title woven in, leaving the list it was given
 * unchanged.
 */
import { everyCity } from '../cities';

/** A title that shows for a while during the search for a ride. */
export interface RotatingText {
  /** Seconds. */
  duration: number;
  /** By short language code; "en" serves the languages that have none. */
  texts: Record<string, string>;
  /**
   * Map zoom that goes with the title. In the lists below it falls by one from entry to entry, so
   * the view widens as the search goes on.
   */
  zoomLevel: number;
}

/**
 * Gives every built-in title the same six seconds, so the length of a list sets the length of a
 * pass: four entries take 24 seconds and three take 18.
 */
const entry = (zoomLevel: number, texts: Record<string, string>): RotatingText => ({
  duration: 6,
  texts,
  zoomLevel,
});

/**
 * The order matters, because the wording follows the zoom: 17 speaks of rides near you, 15 of
 * streets further away and 14 of still looking. An entry that is moved needs its zoom level
 * changed too, or the map would jump in and out. Each entry has the same sixteen languages; a
 * language added to only one of them would show English for the rest.
 */
export const defaultRotatingTextConfig = everyCity([
  entry(17, {
    en: 'Finding rides near you',
    hi: 'आपके पास राइड खोज रहे हैं',
    kn: 'ನಿಮ್ಮ ಹತ್ತಿರ ರೈಡ್ ಹುಡುಕುತ್ತಿದ್ದೇವೆ',
    ta: 'உங்களுக்கு அருகில் சவாரி தேடுகிறோம்',
    te: 'మీ దగ్గర రైడ్ వెతుకుతున్నాం',
    bn: 'আপনার কাছে রাইড খুঁজছি',
    ml: 'നിങ്ങളുടെ അടുത്ത് റൈഡ് തിരയുന്നു',
    mr: 'तुमच्या जवळ राइड शोधत आहोत',
    gu: 'તમારી નજીક રાઇડ શોધી રહ્યા છીએ',
    nl: 'Ritten in de buurt zoeken',
    de: 'Wir suchen Fahrten in deiner Nähe',
    fr: 'Recherche de courses près de vous',
    fi: 'Etsitään kyytejä läheltäsi',
    sv: 'Söker resor nära dig',
    ar: 'نبحث عن رحلات بالقرب منك',
    ru: 'Ищем поездки рядом с вами',
  }),
  entry(16, {
    en: 'Asking drivers close by',
    hi: 'पास के ड्राइवरों से पूछ रहे हैं',
    kn: 'ಹತ್ತಿರದ ಚಾಲಕರನ್ನು ಕೇಳುತ್ತಿದ್ದೇವೆ',
    ta: 'அருகிலுள்ள ஓட்டுநர்களிடம் கேட்கிறோம்',
    te: 'దగ్గరలోని డ్రైవర్లను అడుగుతున్నాం',
    bn: 'কাছের চালকদের জিজ্ঞাসা করছি',
    ml: 'അടുത്തുള്ള ഡ്രൈവർമാരോട് ചോദിക്കുന്നു',
    mr: 'जवळच्या चालकांना विचारत आहोत',
    gu: 'નજીકના ડ્રાઇવરોને પૂછી રહ્યા છીએ',
    nl: 'Chauffeurs in de buurt vragen',
    de: 'Wir fragen Fahrer in der Nähe',
    fr: 'Nous demandons aux chauffeurs proches',
    fi: 'Kysytään lähellä olevilta kuljettajilta',
    sv: 'Frågar förare i närheten',
    ar: 'نسأل السائقين القريبين',
    ru: 'Спрашиваем водителей поблизости',
  }),
  entry(15, {
    en: 'Checking a few streets further',
    hi: 'थोड़ा और दूर देख रहे हैं',
    kn: 'ಸ್ವಲ್ಪ ದೂರದಲ್ಲೂ ನೋಡುತ್ತಿದ್ದೇವೆ',
    ta: 'சற்று தொலைவிலும் தேடுகிறோம்',
    te: 'కొంచెం దూరంలో కూడా చూస్తున్నాం',
    bn: 'একটু দূরেও দেখছি',
    ml: 'കുറച്ചുകൂടി ദൂരെ നോക്കുന്നു',
    mr: 'थोडं लांबही पाहत आहोत',
    gu: 'થોડે દૂર પણ જોઈ રહ્યા છીએ',
    nl: 'Een paar straten verder kijken',
    de: 'Wir schauen ein paar Straßen weiter',
    fr: 'On regarde quelques rues plus loin',
    fi: 'Katsotaan muutaman kadun päähän',
    sv: 'Kollar några gator längre bort',
    ar: 'نبحث في شوارع أبعد قليلاً',
    ru: 'Смотрим на соседних улицах',
  }),
  entry(14, {
    en: 'Still looking, thanks for waiting',
    hi: 'अभी भी खोज रहे हैं, इंतज़ार के लिए धन्यवाद',
    kn: 'ಇನ್ನೂ ಹುಡುಕುತ್ತಿದ್ದೇವೆ, ಕಾಯುತ್ತಿರುವುದಕ್ಕೆ ಧನ್ಯವಾದ',
    ta: 'இன்னும் தேடுகிறோம், காத்திருப்பதற்கு நன்றி',
    te: 'ఇంకా వెతుకుతున్నాం, వేచి ఉన్నందుకు ధన్యవాదాలు',
    bn: 'এখনও খুঁজছি, অপেক্ষার জন্য ধন্যবাদ',
    ml: 'ഇപ്പോഴും തിരയുന്നു, കാത്തിരുന്നതിന് നന്ദി',
    mr: 'अजून शोधत आहोत, वाट पाहिल्याबद्दल धन्यवाद',
    gu: 'હજી શોધી રહ્યા છીએ, રાહ જોવા બદલ આભાર',
    nl: 'We zoeken nog, bedankt voor het wachten',
    de: 'Wir suchen noch, danke fürs Warten',
    fr: 'On cherche encore, merci de patienter',
    fi: 'Etsitään yhä, kiitos odotuksesta',
    sv: 'Letar fortfarande, tack för att du väntar',
    ar: 'ما زلنا نبحث، شكرًا لانتظارك',
    ru: 'Всё ещё ищем, спасибо за ожидание',
  }),
]);

/**
 * Has three entries where the ordinary list has four, with zoom levels 17 to 15. The first two
 * texts speak of the tip, so this list suits only searches in which the rider has offered one.
 */
export const defaultBoostedRotatingTextConfig = everyCity([
  entry(17, {
    en: 'Your tip is on its way to drivers',
    hi: 'ड्राइवरों को आपकी टिप दिखा रहे हैं',
    kn: 'ಚಾಲಕರಿಗೆ ನಿಮ್ಮ ಟಿಪ್ ತೋರಿಸುತ್ತಿದ್ದೇವೆ',
    ta: 'உங்கள் டிப்பை ஓட்டுநர்களுக்குக் காட்டுகிறோம்',
    te: 'మీ టిప్‌ను డ్రైవర్లకు చూపిస్తున్నాం',
    bn: 'চালকদের আপনার টিপ দেখাচ্ছি',
    ml: 'ഡ്രൈവർമാരെ നിങ്ങളുടെ ടിപ്പ് കാണിക്കുന്നു',
    mr: 'चालकांना तुमची टिप दाखवत आहोत',
    gu: 'ડ્રાઇવરોને તમારી ટિપ બતાવી રહ્યા છીએ',
    nl: 'Chauffeurs zien nu je fooi',
    de: 'Fahrer sehen jetzt dein Trinkgeld',
    fr: 'Les chauffeurs voient votre pourboire',
    fi: 'Kuljettajat näkevät nyt juomarahasi',
    sv: 'Förarna ser nu din dricks',
    ar: 'يرى السائقون إكراميتك الآن',
    ru: 'Водители уже видят ваши чаевые',
  }),
  entry(16, {
    en: 'Drivers see your tip first',
    hi: 'ड्राइवर पहले आपकी टिप देखते हैं',
    kn: 'ಚಾಲಕರು ಮೊದಲು ನಿಮ್ಮ ಟಿಪ್ ನೋಡುತ್ತಾರೆ',
    ta: 'ஓட்டுநர்கள் முதலில் உங்கள் டிப்பைப் பார்க்கிறார்கள்',
    te: 'డ్రైవర్లు ముందుగా మీ టిప్‌ను చూస్తారు',
    bn: 'চালকরা আগে আপনার টিপ দেখেন',
    ml: 'ഡ്രൈവർമാർ ആദ്യം നിങ്ങളുടെ ടിപ്പ് കാണുന്നു',
    mr: 'चालकांना आधी तुमची टिप दिसते',
    gu: 'ડ્રાઇવરો પહેલા તમારી ટિપ જુએ છે',
    nl: 'Chauffeurs zien je fooi als eerste',
    de: 'Fahrer sehen dein Trinkgeld zuerst',
    fr: 'Votre pourboire s’affiche en premier',
    fi: 'Kuljettajat näkevät juomarahasi ensin',
    sv: 'Förarna ser din dricks först',
    ar: 'يرى السائقون إكراميتك أولاً',
    ru: 'Сначала водители видят ваши чаевые',
  }),
  entry(15, {
    en: 'Looking for the quickest driver',
    hi: 'सबसे जल्दी आने वाला ड्राइवर खोज रहे हैं',
    kn: 'ಬೇಗ ಬರುವ ಚಾಲಕರನ್ನು ಹುಡುಕುತ್ತಿದ್ದೇವೆ',
    ta: 'விரைவில் வரக்கூடிய ஓட்டுநரைத் தேடுகிறோம்',
    te: 'త్వరగా రాగల డ్రైవర్‌ను వెతుకుతున్నాం',
    bn: 'সবচেয়ে তাড়াতাড়ি আসবেন এমন চালক খুঁজছি',
    ml: 'ഏറ്റവും വേഗം എത്തുന്ന ഡ്രൈവറെ തിരയുന്നു',
    mr: 'लवकर येणारा चालक शोधत आहोत',
    gu: 'સૌથી જલ્દી આવે તેવા ડ્રાઇવરને શોધી રહ્યા છીએ',
    nl: 'De snelste chauffeur zoeken',
    de: 'Wir suchen den schnellsten Fahrer',
    fr: 'Recherche du chauffeur le plus rapide',
    fi: 'Etsitään nopeinta kuljettajaa',
    sv: 'Söker den snabbaste föraren',
    ar: 'نبحث عن أسرع سائق',
    ru: 'Ищем самого быстрого водителя',
  }),
]);

/**
 * The vehicle word is inserted as it is, so it stays English in every language. This set also has
 * od, so and kha, which the lists above lack; riders using those languages see this title in their
 * own language and the other titles in English.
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

/**
 * Counted in entries of the original list, not of the result, so the added titles don't shift the
 * rhythm.
 */
const WOMEN_DRIVER_EVERY = 3;

/** The texts for searches that ask women drivers first: every few entries one says so. */
export function getFemaleRotatingTextConfig(list: readonly RotatingText[], vehicleKind = ''): RotatingText[] {
  // The match is case-sensitive and looks for a part of the word, so AUTO_RICKSHAW gives Auto.
  // Anything else, including the empty default, gives Cab. BIKE is tested first and wins if a kind
  // contains both words.
  const vehicle = vehicleKind.includes('BIKE') ? 'Bike' : vehicleKind.includes('AUTO') ? 'Auto' : 'Cab';
  // Zoom 18 is one step closer than the first entry of either list, so a pass still starts at its
  // nearest view. This one object is reused at each place it is inserted.
  const womenDriver: RotatingText = { duration: 6, texts: womenDriverTexts(vehicle), zoomLevel: 18 };
  // The extra title goes before the entries at index 0, 3, 6 and so on. The four ordinary entries
  // become six, with it in first and fifth place, and a pass grows from 24 to 36 seconds. The
  // three boosted entries become four, with it only at the start. An empty list stays empty, so
  // the extra title never shows alone.
  return list.flatMap((text, index) => (index % WOMEN_DRIVER_EVERY === 0 ? [womenDriver, text] : [text]));
}
