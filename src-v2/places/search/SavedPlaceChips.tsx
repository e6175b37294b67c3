/*
 * Shows the saved places as a row of chips that scrolls sideways. A press turns the saved record
 * into the location shape that search uses and hands it to `onChoose`; the row itself stores
 * nothing. A chip reads the rider's own name for the place, while the location handed over prefers
 * its address as title. The tag is the React key, so it must be unique in the list.
 */
import { ScrollView } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { getLocationFromSavedLoc } from '../saved/saved-place-location';
import { useSavedLocations } from '../saved/use-saved-locations';
import { iconOfTag } from './place-icon';

/** The rider's saved places, one press away. */
export function SavedPlaceChips({ onChoose }: { onChoose(place: LocationObject): void }) {
  // Asks the backend only while the app's state holds no list.
  const saved = useSavedLocations();
  if (saved.length === 0) return null;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={tailwind.style('grow-0')}
      contentContainerStyle={tailwind.style('px-5 gap-2')}
    >
      {saved.map(place => (
        <Pressable
          key={place.tag}
          testID={`saved-place-${place.tag}`}
          eventName="saved_place"
          accessibilityRole="button"
          onPress={() => onChoose(getLocationFromSavedLoc(place))}
          style={tailwind.style(
            'flex-row items-center gap-2 h-10 px-4 rounded-full border border-neutral400 bg-white',
          )}
        >
          <LineIcon name={iconOfTag(place.tag)} size={16} />
          <Text textWithoutTranslation={place.locationName ?? place.tag} type="body-1" />
        </Pressable>
      ))}
    </ScrollView>
  );
}
