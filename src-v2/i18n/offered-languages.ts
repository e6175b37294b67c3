import type { AppState } from '@/app/store/store';
import { type AppLanguage, getAppLanguages } from '@/config/selectors';
import { buildSetting } from '@/platform/settings/build-settings';

const ENGLISH_ONLY: readonly AppLanguage[] = [{ name: 'ENGLISH', translatedName: 'English' }];

/** The city's languages. Only English is built in, so a build without the content service offers no other. */
export const selectOfferedLanguages = (state: AppState) =>
  buildSetting('GLIMRA_URL') ? getAppLanguages(state) : ENGLISH_ONLY;
