/*
 * Turns trip suggestions into a sideways row of cards. All suggestions are converted in one pass
 * inside `useTextFrom`, and the render then walks the suggestions and picks the converted trip at
 * the same index. The card draws only from the converted trip, while a press hands the original
 * suggestion back to the parent.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { cardShadow } from '@/design/lists/card-shadow';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTextFrom } from '@/i18n/translate';
import { ModeTile } from '@/transit/modes/ModeIcon';
import { SidewaysSection } from '../content/section/SidewaysSection';
import type { QuickTripSuggestion } from '../quick-trips/quick-trip-suggestions';
import { toUpcomingTrip, type UpcomingTrip } from '../quick-trips/upcoming-trip';
import { multimodalTexts as texts } from './multimodal-texts';

/**
 * The tile and the fare appear only when the trip has them. The time label takes the remaining
 * width, which keeps the fare at the right edge even without a tile.
 */
function UpcomingTripCard({ trip, onPress }: { trip: UpcomingTrip; onPress(): void }) {
  const theme = useTheme();
  return (
    <ScalePressable
      testID={`quick-trip-${trip.id}`}
      eventName="quick-trip"
      onPress={onPress}
      style={[theme.style('w-[260px] p-4 gap-3 rounded-[20px] bg-surface'), cardShadow]}
    >
      <View style={theme.style('flex-row items-center gap-3')}>
        {trip.mode && <ModeTile type={trip.mode} size={36} />}
        <Text
          textWithoutTranslation={trip.timeLabel}
          type="sub-body-700"
          tone="muted"
          style={theme.style('flex-1')}
        />
        {!!trip.fare && <Text textWithoutTranslation={trip.fare} type="callout-1" />}
      </View>
      <View>
        <Text textWithoutTranslation={trip.origin} type="body-4" tone="muted" numberOfLines={1} />
        <View style={theme.style('flex-row items-center gap-1.5')}>
          <LineIcon name="arrow-right" size={16} />
          <Text
            textWithoutTranslation={trip.destination}
            type="subhead-1"
            numberOfLines={1}
            style={theme.style('flex-1')}
          />
        </View>
      </View>
    </ScalePressable>
  );
}

interface UpcomingTripsProps {
  suggestions: readonly QuickTripSuggestion[];
  onPress(suggestion: QuickTripSuggestion): void;
}

/** The trips that the rider usually takes about now. */
export function UpcomingTrips({ suggestions, onPress }: UpcomingTripsProps) {
  // Has to stay above the empty check: it is a hook, and returning first would change the number
  // of hooks between an empty and a filled list.
  const trips = useTextFrom(() => suggestions.map(toUpcomingTrip));
  if (suggestions.length === 0) return null;
  return (
    <SidewaysSection testID="quick-trips" titleKey={texts.YourUsualTrips}>
      {suggestions.map((suggestion, index) => {
        // Pairs by position, so `trips` must keep the order of `suggestions`: the card drawn from
        // `trips[2]` opens `suggestions[2]`. An index without a trip draws nothing.
        const trip = trips[index];
        return trip && <UpcomingTripCard key={trip.id} trip={trip} onPress={() => onPress(suggestion)} />;
      })}
    </SidewaysSection>
  );
}
