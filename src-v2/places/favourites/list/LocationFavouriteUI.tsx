import { ScrollView, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { SwipeRow } from '@/design/lists/SwipeRow';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { FavouriteKind } from '../../saved/favourite-tag-rules';
import { iconOfTag } from '../../search/results/place-icon';
import { AnimatedSwipeHint } from '../AnimatedSwipeHint';
import { type FavouriteLocation, placeLine } from '../favourite-location';
import { favouritesTexts } from '../favourites-texts';
import { AddLocationCard } from './AddLocationCard';

interface RowActions {
  onEdit(favourite: FavouriteLocation): void;
  onDelete(favourite: FavouriteLocation): void;
}

function FavouriteListCard({ favourite, onEdit, onDelete }: RowActions & { favourite: FavouriteLocation }) {
  const t = useTranslate();
  const theme = useTheme();
  const { tag, locationName = '', locationAddress, storedTag } = favourite;
  const name = tag === 'Favourite' ? locationName : t(tag);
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
          onPress: () => onEdit(favourite),
        },
        {
          icon: 'trash',
          textKey: favouritesTexts.Delete,
          tone: 'danger',
          testID: `${testID}-delete`,
          eventName: 'delete-button',
          onPress: () => onDelete(favourite),
        },
      ]}
    >
      <Pressable
        testID={testID}
        eventName="favourite-list-card"
        accessibilityRole="button"
        onPress={() => onEdit(favourite)}
        style={theme.style('flex-row items-center gap-3 py-4 pl-4')}
      >
        <View style={theme.style('w-11 h-11 rounded-full items-center justify-center bg-fill')}>
          <LineIcon name={iconOfTag(tag)} size={20} />
        </View>
        <View style={theme.style('flex-1')}>
          <Text textWithoutTranslation={name} type="subhead-1" numberOfLines={1} />
          <Text textWithoutTranslation={placeLine(locationAddress)} type="body-subtext" numberOfLines={1} />
        </View>
      </Pressable>
    </SwipeRow>
  );
}

interface LocationFavouriteUIProps extends RowActions {
  favouriteLocations: readonly FavouriteLocation[];
  onAdd(kind: FavouriteKind): void;
}

export function LocationFavouriteUI({ favouriteLocations, onAdd, ...actions }: LocationFavouriteUIProps) {
  const has = (kind: FavouriteKind) => favouriteLocations.some(({ tag }) => tag === kind);
  return (
    <>
      <ScrollView contentContainerStyle={tailwind.style('p-4 gap-3')}>
        {!has('Home') && <AddLocationCard type="home" onAddFavouritePress={() => onAdd('Home')} />}
        {!has('Work') && (
          <AddLocationCard
            type={has('Home') ? 'work' : 'work-collapsed'}
            onAddFavouritePress={() => onAdd('Work')}
          />
        )}
        {favouriteLocations.map(favourite => (
          <FavouriteListCard key={favourite.storedTag} favourite={favourite} {...actions} />
        ))}
        <AddLocationCard type="other" onAddFavouritePress={() => onAdd('Favourite')} />
      </ScrollView>
      {favouriteLocations.length > 0 && <AnimatedSwipeHint />}
    </>
  );
}
