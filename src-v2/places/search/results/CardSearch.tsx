/*
 * Draws a place as a pressable row: its icon, its title with the search term highlighted, and,
 * where there are such texts, a second line and the distance. The two lines come from
 * `placeRowLines` and the icon from a function that the caller can replace. Everything else about
 * the press is handed on to the Pressable.
 */
import { View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { type ClickLogging, Pressable } from '@/design/press/pressables';
import { HighlightedTypography } from '@/design/rich-text/HighlightedTypography';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTextFrom } from '@/i18n/translate';
import type { RecentSearchesVariant } from '../../suggestions/recent-searches-variant';
import { PlaceIcon } from './PlaceIcon';
import { placeIconFor } from './place-icon';
import { placeRowLines } from './place-row-lines';

interface CardSearchProps extends ClickLogging {
  place: LocationObject;
  /** Stands out in the title. */
  searchTerm?: string;
  isLoading?: boolean;
  /**
   * Left out, a favourite gets the icon of its tag. `LocationList` passes `getRecentSearchIcon`
   * instead, which gives it a heart.
   */
  iconFor?: typeof placeIconFor;
  iconVariant?: RecentSearchesVariant;
  onPressIn?(): void;
  onPress(): void;
  accessibilityHint?: string;
  accessibilityLabel?: string;
  testID?: string;
}

/** One place to choose. */
export function CardSearch(props: CardSearchProps) {
  // `press` is spread after the event name and the role but before the style, so a value in it
  // wins over those two and never over the style.
  const { place, searchTerm = '', isLoading = false, iconFor = placeIconFor, iconVariant, ...press } = props;
  const theme = useTheme();
  // On home both are there before the rider's language.
  const { heading: title = '', subheading: subtitle } = useTextFrom(() => placeRowLines(place));
  return (
    <Pressable
      eventName="place_search_result"
      accessibilityRole="button"
      {...press}
      style={({ pressed }) => [
        theme.style('flex-row items-center gap-3 px-5 py-3'),
        pressed && theme.style('bg-page'),
      ]}
    >
      <PlaceIcon icon={iconFor(place)} variant={iconVariant} isLoading={isLoading} />
      <View style={theme.style('flex-1')}>
        <HighlightedTypography searchTerm={searchTerm} type="subhead-3" numberOfLines={1}>
          {title}
        </HighlightedTypography>
        {!!subtitle && <Text textWithoutTranslation={subtitle} type="body-subtext" numberOfLines={1} />}
      </View>
      {!!place.distanceFromCurrentLocation && (
        <Text textWithoutTranslation={place.distanceFromCurrentLocation} type="sub-body-600" tone="muted" />
      )}
    </Pressable>
  );
}
