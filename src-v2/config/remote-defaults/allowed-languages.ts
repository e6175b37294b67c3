/*
 * Gives every listed city the same set of languages to choose from.
 */
import type { LanguageName } from '@/app/session/languages';
import { everyCity } from './cities';

export interface AllowedLanguage {
  /**
   * Checked against LanguageName, so a misspelt name doesn't compile.
   */
  name: LanguageName;
  /** The language's own name for itself. */
  translatedName: string;
}

/**
 * No exceptions are passed, so all cities point to one and the same array: changing it in place
 * for one city changes it for all. To give a city its own list, pass it to `everyCity` as an
 * exception.
 */
export const defaultAllowedLanguages = everyCity<AllowedLanguage[]>([
  { name: 'ENGLISH', translatedName: 'English' },
  { name: 'HINDI', translatedName: 'हिन्दी' },
  { name: 'TAMIL', translatedName: 'தமிழ்' },
  { name: 'TELUGU', translatedName: 'తెలుగు' },
  { name: 'KANNADA', translatedName: 'ಕನ್ನಡ' },
  { name: 'BENGALI', translatedName: 'বাংলা' },
  { name: 'MALAYALAM', translatedName: 'മലയാളം' },
  { name: 'DUTCH', translatedName: 'Nederlands' },
  { name: 'GERMAN', translatedName: 'Deutsch' },
  { name: 'FRENCH', translatedName: 'Français' },
  { name: 'FINNISH', translatedName: 'Suomi' },
  { name: 'SWEDISH', translatedName: 'Svenska' },
  { name: 'GUJARATI', translatedName: 'ગુજરાતી' },
  { name: 'MARATHI', translatedName: 'मराठी' },
  { name: 'ARABIC', translatedName: 'العربية' },
  { name: 'RUSSIAN', translatedName: 'Русский' },
  { name: 'SOMALI', translatedName: 'Soomaali' },
  { name: 'KHASI', translatedName: 'Khasi' },
]);
