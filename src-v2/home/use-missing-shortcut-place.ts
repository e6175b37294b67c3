import { useEffect } from 'react';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { getTranslationString } from '@/i18n/translate';
import {
  type ShortcutPlace,
  subscribeMissingShortcutLocation,
} from '@/places/saved/missing-shortcut-location';
import { startSearch } from './start-search';

function searchInstead(missing: ShortcutPlace) {
  startSearch({ source: 'shortcut_missing_place' });
  dispatch(
    sessionActions.setToastProps({
      visible: true,
      messageTextKey: 'ShortcutPlaceMissing',
      messageArgs: [getTranslationString(missing)],
      autoDismissAfter: 4000,
    }),
  );
}

/** A rider who takes the shortcut home, but has no home saved, finds it by search. */
export const useMissingShortcutPlace = () =>
  useEffect(() => subscribeMissingShortcutLocation(searchInstead), []);
