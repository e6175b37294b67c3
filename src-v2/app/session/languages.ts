export const languageNames = [
  'ENGLISH',
  'HINDI',
  'KANNADA',
  'TAMIL',
  'MALAYALAM',
  'BENGALI',
  'FRENCH',
  'TELUGU',
  'ODIA',
  'DUTCH',
  'GERMAN',
  'FINNISH',
  'SWEDISH',
  'GUJARATI',
  'MARATHI',
  'ARABIC',
  'RUSSIAN',
  'SOMALI',
  'KHASI',
] as const;

export type LanguageName = (typeof languageNames)[number];

/** "Hindi" as HINDI; a name that isn't among the app's languages counts as ENGLISH. */
export function toLanguageName(name: string): LanguageName {
  const upper = name.toUpperCase();
  return languageNames.find(language => language === upper) ?? 'ENGLISH';
}
