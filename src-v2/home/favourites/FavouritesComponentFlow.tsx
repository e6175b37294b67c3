/*
 * Shows the rider's favourites as a row of pills that scrolls sideways. The saved places go
 * through transformSavedList, which orders them and appends the invitations, and each resulting
 * row becomes a FavouriteItem. What a press means is left to the parent, which also says which
 * place is being looked up.
 */
import { useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { isSamePlace, type LocationObject } from '@/app/session/places';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { getLocationFromSavedLoc } from '@/places/saved/saved-place-location';
import { useSavedLocations } from '@/places/saved/use-saved-locations';
import { useMouseScroll } from '@/platform/pointer/use-mouse-scroll';
import { FavouriteItem } from './FavouriteItem';
import type { FavouritesLook } from './favourite-looks';
import { type FavouriteRow, transformSavedList } from './favourite-rows';
import { favouriteTexts as texts } from './favourite-texts';

interface FavouritesComponentFlowProps {
  /**
   * Gets the whole row and not just the place: an invitation has no place, and its savedLocType is
   * then what tells the caller what to add.
   */
  onFavouriteItemPress(row: FavouriteRow): void;
  look?: FavouritesLook;
  showTitle?: boolean;
  /** The chosen place while it is being looked up. */
  resolving?: LocationObject;
}

/**
 * The rider's saved places in a row, and those that are still to be saved. Whoever
 * shows it says what a press does.
 */
export function FavouritesComponentFlow({
  onFavouriteItemPress,
  look = 'classic',
  showTitle = false,
  resolving,
}: FavouritesComponentFlowProps) {
  // The hook and the ScrollView share this ref, so that the mouse scrolls this very row.
  const row = useRef<ScrollView>(null);
  useMouseScroll(row);
  const saved = useSavedLocations();
  // Nothing is drawn until there is a list. An empty list passes this check and gives the three
  // invitations to add home, work and a favourite.
  if (!saved) return null;
  const items = transformSavedList(saved);
  // Read from the finished rows, so it follows their rule for what is missing: two places tagged
  // home bring an ADD_HOME row and make this true. Each pill receives it, but it changes the words
  // of ADD_FAV alone.
  const isAnyMissing = items.some(
    ({ savedLocType }) => savedLocType === 'ADD_HOME' || savedLocType === 'ADD_WORK',
  );
  return (
    <View>
      {showTitle && (
        <Text
          textKey={texts.Favourites}
          type="subhead-700"
          accessibilityRole="header"
          style={tailwind.style('px-5 pb-3')}
        />
      )}
      <ScrollView
        ref={row}
        horizontal
        tabIndex={0}
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        style={tailwind.style('grow-0')}
        contentContainerStyle={tailwind.style('px-5 gap-2')}
      >
        {items.map((item, index) => (
          <FavouriteItem
            // biome-ignore lint/suspicious/noArrayIndexKey: two places can have the same tag
            key={`${index}-${item.savedLocType}-${item.place?.tag}`}
            row={item}
            look={look}
            isAnyMissing={isAnyMissing}
            isLoading={
              !!resolving && !!item.place && isSamePlace(getLocationFromSavedLoc(item.place), resolving)
            }
            onPress={() => onFavouriteItemPress(item)}
          />
        ))}
      </ScrollView>
    </View>
  );
}
