import { useEffect } from 'react';
import { showToast } from '@/design/toast/show-toast';
import { getTranslationString } from '@/i18n/translate';
import {
  type ShortcutPlace,
  subscribeMissingShortcutLocation,
} from '@/places/saved/missing-shortcut-location';
import { startSearch } from './start-search';

function searchInstead(missing: ShortcutPlace) {
  startSearch({ source: 'shortcut_missing_place' });
  showToast('ShortcutPlaceMissing', { args: [getTranslationString(missing)], durationMs: 4000 });
}

/** A rider who takes the shortcut home, but has no home saved, finds it by search. */
export const useMissingShortcutPlace = () =>
  useEffect(() => subscribeMissingShortcutLocation(searchInstead), []);
