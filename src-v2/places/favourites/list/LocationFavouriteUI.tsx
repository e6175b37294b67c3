/*
 * Shows the rider's saved places as swipeable cards, with cards for adding Home, Work or another
 * place above and below them. Nothing here changes a place: presses, swipe actions and additions
 * all go out through lfDispatch, and the cards follow from the favouriteLocations that are passed
 * in. The header offers Home and Work only while the list has no place with that tag, while the
 * footer's card for other places stays.
 */
import { FlatList, View } from 'react-native';
import { SwipeRow } from '@/design/lists/SwipeRow';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { FavouriteTagIcon } from '../../saved/FavouriteTagIcon';
import type { FavouriteKind } from '../../saved/favourite-tag-rules';
import { AnimatedSwipeHint } from '../AnimatedSwipeHint';
import type { LocationFavouriteDispatch } from '../favourite-actions';
import { type FavouriteLocation, placeLine } from '../favourite-location';
import { favouritesTexts } from '../favourites-texts';
import { AddLocationCard } from './AddLocationCard';

interface FavouriteListCardProps {
  favourite: FavouriteLocation;
  lfDispatch: LocationFavouriteDispatch;
}

function FavouriteListCard({ favourite, lfDispatch }: FavouriteListCardProps) {
  const t = useTranslate();
  const theme = useTheme();
  // A favourite without a name of its own falls back to an empty string, so the card and its swipe
  // row still get a string.
  const { tag, locationName = '', locationAddress, storedTag } = favourite;
  // Only a place tagged 'Favourite' is shown by the name it was given. For any other tag the tag
  // itself is the text key, so it is translated.
  const name = tag === 'Favourite' ? locationName : t(tag);
  // The ids of the row and its actions grow from this one: a storedTag of 'Home' gives
  // 'favourite-Home', 'favourite-Home-edit' and 'favourite-Home-delete'. The list uses storedTag
  // as its key too, so it has to be unique among the places.
  const testID = `favourite-${storedTag}`;
  return (
    <SwipeRow
      name={name}
      testID={testID}
      actions={[
        {
          icon: 'edit',
          textKey: 'Edit',
          tone: 'info',
          testID: `${testID}-edit`,
          eventName: 'edit-button',
          // The action carries the whole favourite, so whoever handles it need not look the place
          // up again.
          onPress: () => lfDispatch({ type: 'SWIPEABLE_EDIT', favourite }),
        },
        {
          icon: 'trash',
          textKey: favouritesTexts.Delete,
          tone: 'danger',
          testID: `${testID}-delete`,
          eventName: 'delete-button',
          onPress: () => lfDispatch({ type: 'SWIPEABLE_DELETE', favourite }),
        },
      ]}
    >
      <Pressable
        testID={testID}
        eventName="favourite-list-card"
        accessibilityRole="button"
        onPress={() => lfDispatch({ type: 'LIST_ITEM_PRESS', favourite })}
        style={theme.style('flex-row items-center gap-3 py-4 ps-4')}
      >
        <View style={theme.style('w-11 h-11 rounded-full items-center justify-center bg-fill')}>
          <FavouriteTagIcon tag={storedTag} />
        </View>
        <View style={theme.style('flex-1')}>
          <Text textWithoutTranslation={name} type="subhead-1" numberOfLines={1} />
          <Text textWithoutTranslation={placeLine(locationAddress)} type="body-subtext" numberOfLines={1} />
        </View>
      </Pressable>
    </SwipeRow>
  );
}

interface LocationFavouriteUIProps {
  favouriteLocations: readonly FavouriteLocation[];
  lfDispatch: LocationFavouriteDispatch;
}

export function LocationFavouriteUI({ favouriteLocations, lfDispatch }: LocationFavouriteUIProps) {
  const hasHomeFavourite = favouriteLocations.some(({ tag }) => tag === 'Home');
  const hasWorkFavourite = favouriteLocations.some(({ tag }) => tag === 'Work');
  // The card decides the kind in advance, and intendedTag takes it along to the steps that follow.
  const add = (intendedTag: FavouriteKind) => lfDispatch({ type: 'ADD', intendedTag });
  // With neither place saved, the header holds the 'home' card and a 'work-collapsed' one. With
  // only Home saved it holds the 'work' card, with only Work saved the 'home' card, and with both
  // there is no header. An empty list still shows header and footer, but no swipe hint, as there
  // is no card to swipe.
  return (
    <>
      <FlatList
        data={favouriteLocations}
        keyExtractor={({ storedTag }) => storedTag}
        renderItem={({ item }) => <FavouriteListCard favourite={item} lfDispatch={lfDispatch} />}
        ListHeaderComponent={
          hasHomeFavourite && hasWorkFavourite ? null : (
            <View style={tailwind.style('gap-3')}>
              {!hasHomeFavourite && <AddLocationCard type="home" onAddFavouritePress={() => add('Home')} />}
              {!hasWorkFavourite && (
                <AddLocationCard
                  type={hasHomeFavourite ? 'work' : 'work-collapsed'}
                  onAddFavouritePress={() => add('Work')}
                />
              )}
            </View>
          )
        }
        ListFooterComponent={<AddLocationCard type="other" onAddFavouritePress={() => add('Favourite')} />}
        contentContainerStyle={tailwind.style('p-4 gap-3')}
      />
      {favouriteLocations.length > 0 && <AnimatedSwipeHint />}
    </>
  );
}
