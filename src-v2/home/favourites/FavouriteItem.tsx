/*
 * Draws one pill of the favourites row. The look supplies the event name and the icon's size, and
 * textOfFavourite the words; whether the row has a place decides between the icon of its tag and a
 * plus. The pill holds no state: loading comes from the parent, and a press goes back to it.
 */
import { LineIcon } from '@/design/icons/LineIcon';
import { Spinner } from '@/design/loading/Spinner';
import { TouchEffect } from '@/design/press/TouchEffect';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { FavouriteTagIcon } from '@/places/saved/FavouriteTagIcon';
import { type FavouritesLook, looks, textOfFavourite } from './favourite-looks';
import type { FavouriteRow } from './favourite-rows';
import { favouriteTexts as texts } from './favourite-texts';

interface FavouriteItemProps {
  row: FavouriteRow;
  look: FavouritesLook;
  /** Home or work is still to be saved. */
  isAnyMissing: boolean;
  /**
   * The spinner takes the place of the icon while the words stay, and the pill is reported as
   * busy.
   */
  isLoading: boolean;
  onPress(): void;
}

/** A saved place, or the invitation to save one. */
export function FavouriteItem({ row, look, isAnyMissing, isLoading, onPress }: FavouriteItemProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { eventName, iconSize } = looks[look];
  const words = textOfFavourite(row, look, isAnyMissing);
  // False where textOfFavourite gives an undefined key: in the classic look, the pill for a
  // further favourite has no words while home or work is missing. The bare plus then gets less
  // padding and a spoken label of its own, which a pill with words can do without.
  const hasWords = !!(words.textKey || words.textWithoutTranslation);
  const icon = row.place ? (
    <FavouriteTagIcon tag={row.place.tag} size={iconSize} />
  ) : (
    <LineIcon name="plus" size={iconSize} color={theme.info} />
  );
  return (
    <TouchEffect
      effects={['ripple']}
      testID={row.place ? `saved-place-${row.place.tag}` : `favourite-${row.savedLocType.toLowerCase()}`}
      eventName={eventName}
      accessibilityLabel={hasWords ? undefined : t(texts.AddAFavourite)}
      accessibilityHint={row.place && t('tapToBookRideA11yHint')}
      aria-busy={isLoading}
      onPress={onPress}
      style={theme.style(
        'flex-row items-center gap-2 h-10 rounded-full border border-line max-w-[224px]',
        hasWords ? 'px-4' : 'px-3',
        look === 'ferrox' ? 'bg-accentSoft' : 'bg-surface',
      )}
    >
      {isLoading ? <Spinner /> : icon}
      {hasWords && <Text {...words} type="body-1" numberOfLines={1} style={{ maxWidth: 160 }} />}
    </TouchEffect>
  );
}
