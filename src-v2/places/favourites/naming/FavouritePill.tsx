/*
 * Draws one kind of favourite as a radio button in the shape of a pill, which reports presses and
 * leaves the selection to its parent.
 */
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { FavouriteTagIcon } from '../../saved/FavouriteTagIcon';
import type { FavouriteKind } from '../../saved/favourite-tag-rules';
import { favouritesTexts } from '../favourites-texts';

interface FavouritePillProps {
  kind: FavouriteKind;
  selected: boolean;
  onPress(): void;
}

export function FavouritePill({ kind, selected, onPress }: FavouritePillProps) {
  const theme = useTheme();
  // The same key picks the icon's colour from the theme and the tone of the text, so the two
  // change together and stay readable on the filled and the plain background.
  const tone = selected ? 'onPrimary' : 'text';
  return (
    <Pressable
      testID={`favourite-pill-${kind.toLowerCase()}`}
      eventName="favourite-pill"
      accessibilityRole="radio"
      aria-checked={selected}
      onPress={onPress}
      style={theme.style(
        'flex-row items-center gap-1.5 h-11 px-3.5 rounded-full',
        selected ? 'bg-primary' : 'bg-fill',
      )}
    >
      <FavouriteTagIcon tag={kind} size={16} color={theme[tone]} />
      <Text textKey={kind === 'Favourite' ? favouritesTexts.Favorites : kind} type="body-1" tone={tone} />
    </Pressable>
  );
}
