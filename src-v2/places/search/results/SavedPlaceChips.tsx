/*
 * Shows a row of chips that scrolls sideways: first the rider's current location, if the caller
 * gives one, then the saved places up to a fixed number. Each chip hands a complete place to
 * `onChoose`, and the caller gives back through `resolving` which one is being looked up.
 */
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { isSamePlace, type LocationObject } from '@/app/session/places';
import { LineIcon } from '@/design/icons/LineIcon';
import { Spinner } from '@/design/loading/Spinner';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useGlimraTranslation, useTranslate } from '@/i18n/translate';
import { FavouriteTagIcon } from '../../saved/FavouriteTagIcon';
import { kindOfTag } from '../../saved/favourite-tag-rules';
import { getLocationFromSavedLoc } from '../../saved/saved-place-location';
import { MOST_PLACES_IN_ROW, useSavedLocations } from '../../saved/use-saved-locations';

interface SavedPlaceChipsProps {
  /** Where the rider is, for inputs in which that is an answer. */
  current?: LocationObject | null;
  /** The chosen place while it is being looked up. */
  resolving?: LocationObject;
  onChoose(place: LocationObject): void;
}

interface ChipProps {
  icon: ReactNode;
  id: string;
  label: string;
  /**
   * Puts a spinner in the icon's place and marks the chip as busy. It can still be pressed.
   */
  isLoading?: boolean;
  onPress(): void;
}

function Chip({ icon, id, label, isLoading = false, onPress }: ChipProps) {
  const theme = useTheme();
  return (
    <Pressable
      testID={`saved-place-${id}`}
      eventName="saved_place"
      accessibilityRole="button"
      aria-busy={isLoading}
      onPress={onPress}
      style={theme.style('flex-row items-center gap-2 h-10 px-4 rounded-full border border-line bg-surface')}
    >
      {isLoading ? <Spinner /> : icon}
      <Text textWithoutTranslation={label} type="body-1" />
    </Pressable>
  );
}

/** The rider's saved places, one press away. */
export function SavedPlaceChips({ current, resolving, onChoose }: SavedPlaceChipsProps) {
  const t = useTranslate();
  // A missing list counts as an empty one.
  const saved = useSavedLocations() ?? [];
  const hereLabel = useGlimraTranslation('CurrentLocation');
  // With nothing to offer, not even the empty strip takes up room. The hooks stand above this
  // return, since they have to run on each render.
  if (saved.length === 0 && !current) return null;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={tailwind.style('grow-0')}
      contentContainerStyle={tailwind.style('px-5 gap-2')}
    >
      {current && (
        <Chip
          icon={<LineIcon name="locate" size={16} />}
          id="current"
          label={hereLabel}
          onPress={() => onChoose(current)}
        />
      )}
      {saved.slice(0, MOST_PLACES_IN_ROW).map(savedPlace => {
        // Made from the saved entry here, so the chip being looked up is found with `isSamePlace`
        // and not by identity.
        const place = getLocationFromSavedLoc(savedPlace);
        const name = savedPlace.locationName ?? savedPlace.tag;
        // Only a plain favourite shows the rider's own words. A name of another kind, such as
        // "Home", is shown translated, so it reads "Thuis" in Dutch. The icon goes by the tag and
        // not by this name.
        const kind = kindOfTag(name);
        return (
          <Chip
            key={savedPlace.tag}
            icon={<FavouriteTagIcon tag={savedPlace.tag} size={16} />}
            id={savedPlace.tag}
            label={kind === 'Favourite' ? name : t(kind)}
            isLoading={!!resolving && isSamePlace(place, resolving)}
            onPress={() => onChoose(place)}
          />
        );
      })}
    </ScrollView>
  );
}
