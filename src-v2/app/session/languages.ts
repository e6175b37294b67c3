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

/** "Hindi" as HINDI; nothing for what isn't among the app's languages. */
export const languageNamed = (name: unknown): LanguageName | undefined =>
  typeof name === 'string' ? languageNames.find(language => language === name.toUpperCase()) : undefined;

/** As `languageNamed`, with ENGLISH for all others. */
export const toLanguageName = (name: string): LanguageName => languageNamed(name) ?? 'ENGLISH';
