import type { AnyTextKey } from '@/i18n/translate';
import type { FavouriteRow } from './favourite-rows';
import { favouriteTexts as texts } from './favourite-texts';

export type FavouritesLook = 'classic' | 'multimodal' | 'ferrox';

interface Look {
  eventName: string;
  iconSize: number;
  /**
   * The text of the pill that adds a favourite beside those for home and work. Without one it is a bare plus.
   */
  addsMore?: AnyTextKey;
  /** The same when home and work are saved. */
  addsFavourite: AnyTextKey;
  /** Home and work go by the app's word for them, whatever the rider called them. */
  hasFixedNames?: boolean;
}

export const looks: Record<FavouritesLook, Look> = {
  classic: { eventName: 'home_favourite_item', iconSize: 16, addsFavourite: texts.Add },
  multimodal: {
    eventName: 'multi-modal-favourite-item',
    iconSize: 16,
    addsMore: texts.AddFavourites,
    addsFavourite: texts.AddFavourites,
  },
  ferrox: {
    eventName: 'home_modern_favourite_item',
    iconSize: 15,
    addsMore: texts.AddFavourites,
    addsFavourite: texts.AddFavourites,
    hasFixedNames: true,
  },
};

/** What a pill says: a text's key, or the rider's own name for the place. */
export function textOfFavourite(
  { savedLocType, name }: FavouriteRow,
  look: FavouritesLook,
  isAnyMissing: boolean,
): { textKey?: AnyTextKey; textWithoutTranslation?: string } {
  const { addsMore, addsFavourite, hasFixedNames } = looks[look];
  const isPlainName = hasFixedNames || name === 'Home' || name === 'Work';
  switch (savedLocType) {
    case 'ADD_HOME':
      return { textKey: texts.AddHome };
    case 'ADD_WORK':
      return { textKey: texts.AddWork };
    case 'ADD_FAV':
      return { textKey: isAnyMissing ? addsMore : addsFavourite };
    case 'HOME':
      return isPlainName ? { textKey: 'Home' } : { textWithoutTranslation: name };
    case 'WORK':
      return isPlainName ? { textKey: 'Work' } : { textWithoutTranslation: name };
    case 'FAV':
      return { textWithoutTranslation: name };
  }
}
