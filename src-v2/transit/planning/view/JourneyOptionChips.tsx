/*
 * Lists the route options as a horizontal row of chips, with three shimmers in their place while
 * the search runs. Each option gets its arrival from a function that its chip calls again through
 * useEachSecond. The chosen option switches to the loaded journey's arrival and vehicles once that
 * journey is there; the others rely on the search result.
 */
import { ScrollView, View } from 'react-native';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { tailwind } from '@/design/styling/utility-classes';
import type { JourneyDispatch } from '../../journey/changes/journey-action';
import { arrivalOfOption } from '../../journey/journey-schedule';
import { transitTypeOfLeg } from '../../journey/journey-summary';
import { formatTime } from '../../network/departure-times';
import {
  JourneyOptionChip,
  type JourneyOptionChipProps,
  JourneyOptionChipShimmer,
} from './JourneyOptionChip';

interface JourneyOptionChipsProps {
  /** Nothing while the search runs. */
  options?: readonly JourneyData[];
  journeyId?: string;
  journey?: JourneyInfoResp;
  /** When the chosen one ends; NaN while that isn't known. */
  arrivesAt(): number;
  mpDispatch: JourneyDispatch;
}

/**
 * A component of its own because hooks can't be called inside the map over the options, and each
 * chip needs its own timer.
 */
function TimedChip({
  arrivesAt,
  ...chip
}: JourneyOptionChipProps & Pick<JourneyOptionChipsProps, 'arrivesAt'>) {
  // NaN is falsy, so an unknown arrival becomes no ETA at all.
  const arrival = useEachSecond(arrivesAt);
  return <JourneyOptionChip {...chip} etaTime={arrival ? formatTime(arrival) : undefined} />;
}

export function JourneyOptionChips({
  options,
  journeyId,
  journey,
  arrivesAt,
  mpDispatch,
}: JourneyOptionChipsProps) {
  // Only a missing list means loading; an empty one renders an empty row.
  if (!options) {
    return (
      <View style={tailwind.style('flex-row gap-2 px-4 overflow-hidden')}>
        {[1, 2, 3].map(number => (
          <JourneyOptionChipShimmer key={number} optionNumber={number} />
        ))}
      </View>
    );
  }
  // The chosen chip also waits for the journey itself: until it has loaded, the arrival is
  // estimated from the option and the server's clock, like that of the other chips.
  return (
    <ScrollView
      horizontal
      accessibilityRole="radiogroup"
      showsHorizontalScrollIndicator={false}
      style={tailwind.style('grow-0')}
      contentContainerStyle={tailwind.style('gap-2 px-4')}
    >
      {options.map((option, index) => (
        <TimedChip
          key={option.journeyId}
          journey={option}
          optionNumber={index + 1}
          arrivesAt={
            option.journeyId === journeyId && journey ? arrivesAt : () => arrivalOfOption(option, serverNow())
          }
          isSelected={option.journeyId === journeyId}
          overrideTransitTypes={
            option.journeyId === journeyId ? journey?.legs.map(transitTypeOfLeg) : undefined
          }
          onPress={() => mpDispatch({ type: 'SELECT_JOURNEY', option })}
        />
      ))}
    </ScrollView>
  );
}
