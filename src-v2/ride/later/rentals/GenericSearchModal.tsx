/*
 * Wraps the place search in a tall sheet under a title given by the caller. It keeps no choice
 * itself: a chosen place goes straight to the caller, who also has to take the sheet away.
 */
import { useWindowDimensions, View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import type { AnyTextKey } from '@/i18n/translate';
import { PlaceChoice } from '../../trip/changes/PlaceChoice';
import { rentalTexts } from './rental-texts';

/**
 * On a window 800 points high the content gets 704.
 */
const SHARE_OF_SCREEN = 0.88;

interface SearchProps {
  titleKey: AnyTextKey;
  onSearchCardClick(place: LocationObject): void;
  onClose(): void;
}

/** A search for one place, in a sheet. */
export function GenericSearchModal({ titleKey, onSearchCardClick, onClose }: SearchProps) {
  // Read from the hook, so the sheet's height follows a rotation or a resized window.
  const { height } = useWindowDimensions();
  return (
    <ShownSheet onClose={onClose} isScrollable={false} enableContentPanningGesture={false}>
      <View
        testID="rental-place-search"
        style={[tailwind.style('gap-4 pt-4'), { height: height * SHARE_OF_SCREEN }]}
      >
        <Text textKey={titleKey} type="title-3" accessibilityRole="header" style={tailwind.style('px-4')} />
        <PlaceChoice placeholderKey={rentalTexts.FindAPlace} onChoose={onSearchCardClick} />
      </View>
    </ShownSheet>
  );
}
