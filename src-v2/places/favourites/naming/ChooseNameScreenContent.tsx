/*
 * Shows the chosen place as a row that leads back to changing it, and below it the kinds it can be
 * saved as. It holds no state: the selected kind comes in as tag, and a press on a pill reports
 * the new one through setTag.
 */
import { View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type FavouriteKind, isFavouriteTagUnavailable } from '../../saved/favourite-tag-rules';
import { placeLine } from '../favourite-location';
import { favouritesTexts as texts } from '../favourites-texts';
import { FavouritePill } from './FavouritePill';

/**
 * The whole row is a single button, and the word at its end is only a label within it. The address
 * takes the remaining width and is cut to one line, so a long one can't push that label out.
 */
function LocationLine({ location, onPress }: { location: LocationObject; onPress(): void }) {
  const theme = useTheme();
  return (
    <Pressable
      testID="favourite-location-pressable"
      eventName="favourite-location-pressable"
      accessibilityRole="button"
      onPress={onPress}
      style={theme.style('flex-row items-center gap-3 h-13 px-4 rounded-2xl bg-page border border-line')}
    >
      <Text
        textWithoutTranslation={placeLine(location)}
        type="body-2"
        numberOfLines={1}
        style={theme.style('flex-1')}
      />
      <Text textKey="Edit" type="callout-2" tone="info" />
    </Pressable>
  );
}

interface ChooseNameScreenContentProps {
  location: LocationObject;
  tag: FavouriteKind;
  /**
   * Changes only the heading above the kinds; which of them are offered depends on tag and
   * existingTags.
   */
  isEdit: boolean;
  /** The tags of the rider's other places. */
  existingTags: readonly string[];
  setTag(tag: FavouriteKind): void;
  onChangeLocationPress(): void;
}

/** The place, and the kinds that it can be saved as. Home and Work are offered only while they are free. */
export function ChooseNameScreenContent(props: ChooseNameScreenContentProps) {
  const { location, tag, isEdit, existingTags, setTag, onChangeLocationPress } = props;
  const theme = useTheme();
  // The selected kind is kept even if it is taken, so the group can't lose its selection. If Home
  // is taken and tag is 'Work', the pills are Work and Favourite.
  const freeKinds = (['Home', 'Work'] as const).filter(
    kind => kind === tag || !isFavouriteTagUnavailable(kind, '', existingTags),
  );
  // When neither Home nor Work is left, 'Favourite' would be the only pill, so the whole group is
  // left out instead of offering a choice of one.
  return (
    <>
      <Text textKey={texts.Location} type="body-1" tone="muted" />
      <LocationLine location={location} onPress={onChangeLocationPress} />
      <Text
        textKey={isEdit ? texts.Changename : texts.Chooseaname}
        type="body-1"
        tone="muted"
        style={theme.style('mt-2')}
      />
      {freeKinds.length > 0 && (
        <View role="radiogroup" style={theme.style('flex-row flex-wrap gap-2')}>
          {[...freeKinds, 'Favourite' as const].map(kind => (
            <FavouritePill key={kind} kind={kind} selected={kind === tag} onPress={() => setTag(kind)} />
          ))}
        </View>
      )}
    </>
  );
}
