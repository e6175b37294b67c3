/*
 * Lays the suggested places side by side as cards and adds an action that leads to more of them.
 * Nothing is kept here: the places, the one being resolved and the actions arrive as props, and a
 * press hands its place back to the parent. Each card compares its place with `resolving`, so the
 * spinner shows on the matching card while the others keep their arrow.
 */
import { View } from 'react-native';
import { isSamePlace, type LocationObject } from '@/app/session/places';
import { LineIcon } from '@/design/icons/LineIcon';
import { Spinner } from '@/design/loading/Spinner';
import { TouchEffect } from '@/design/press/TouchEffect';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTextFrom, useTranslate } from '@/i18n/translate';
import { placeRowLines } from '@/places/search/results/place-row-lines';
import { suggestionTexts } from '@/places/suggestions/suggestion-texts';
import { SidewaysSection } from '../content/section/SidewaysSection';
import type { SuggestionListProps } from './suggestion-list';

interface RecentTripItemProps {
  tripLocationObject: LocationObject;
  /**
   * Counts from 0 and goes into the test ID and the event: the third card is `home-recent-2`.
   */
  index: number;
  /**
   * Swaps the arrow for a spinner and tells screen readers that the card is busy. It doesn't
   * itself disable the press.
   */
  isLoading: boolean;
  onPress(): void;
}

/** A place that the rider is likely to go to, as a card. */
function RecentTripItem({ tripLocationObject, index, isLoading, onPress }: RecentTripItemProps) {
  const theme = useTheme();
  const t = useTranslate();
  // Without a heading the first line is empty; without a subheading the second is left out.
  const { heading = '', subheading } = useTextFrom(() => placeRowLines(tripLocationObject));
  // The text is held to 180 so that a long name can't push out the arrow: with the gap of 12, the
  // icon's 36 and paddings of 16 and 12, that makes 256, within the card's 290.
  return (
    <TouchEffect
      effects={['scale']}
      testID={`home-recent-${index}`}
      eventName="home_recent_trip_item"
      eventProps={{ index }}
      accessibilityHint={t('tapToBookRideA11yHint')}
      aria-busy={isLoading}
      onPress={onPress}
      style={theme.style(
        'flex-row items-center gap-3 max-w-[290px] rounded-2xl border border-line bg-surface py-3 ps-4 pe-3',
      )}
    >
      <View style={{ maxWidth: 180 }}>
        <Text textWithoutTranslation={heading} type="subhead-1" numberOfLines={1} />
        {!!subheading && <Text textWithoutTranslation={subheading} type="body-subtext" numberOfLines={1} />}
      </View>
      <View aria-hidden style={theme.style('w-9 h-9 rounded-xl bg-fill items-center justify-center')}>
        {isLoading ? <Spinner /> : <LineIcon name="arrow-right" size={16} />}
      </View>
    </TouchEffect>
  );
}

/** The suggestions as cards side by side. */
export const SuggestedLocationsClassic = ({
  titleKey,
  locations,
  resolving,
  onItemPress,
  onViewAll,
}: SuggestionListProps) => (
  <SidewaysSection
    titleKey={titleKey}
    action={{ textKey: suggestionTexts.ViewMore, testID: 'home-view-more', onPress: onViewAll }}
  >
    {locations.map((place, index) => (
      <RecentTripItem
        key={`${place.placeId}-${place.title}-${place.lat}`}
        tripLocationObject={place}
        index={index}
        isLoading={isSamePlace(place, resolving)}
        onPress={() => onItemPress(place)}
      />
    ))}
  </SidewaysSection>
);
