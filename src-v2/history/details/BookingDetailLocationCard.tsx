/*
 * Shows the route of a past ride as a column of places with their times, and sums it up in one
 * sentence for screen readers. Pickup, stops and drop are joined into a single list, and a row's
 * index in it decides its time, its marker and whether a line leads on to the next row.
 */
import { View } from 'react-native';
import type { LocationAPIEntity } from '@/api/entities/places/places';
import type { StopInformation } from '@/api/entities/rides/rides';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { getPlaceAddress, getPlaceArea } from '@/places/addresses/location-transforms';
import { convertTimestamp } from '../entries/history-entry';
import { Panel } from '../Panel';
import { pastRideTexts } from './details-texts';

interface StopProps {
  stop?: LocationAPIEntity;
  stopTime?: string;
  isFirst: boolean;
  isLast: boolean;
}

/**
 * Being first goes before being last: with no stops at all the pickup is both, so it keeps the
 * start's marker and has no line below it.
 */
function BookingDetailLocationCardStopInfo({ stop, stopTime, isFirst, isLast }: StopProps) {
  const theme = useTheme();
  const { date, time } = convertTimestamp(stopTime);
  // An unknown place still takes up a row, as three dots without an address, so the rows after it
  // keep their index.
  const [area, address] = stop ? [getPlaceArea(stop), getPlaceAddress(stop)] : ['...'];
  return (
    <View style={theme.style('flex-row gap-3')}>
      <View style={theme.style('items-center pt-1.5')}>
        <View
          style={theme.style(
            'w-2.5 h-2.5',
            isFirst ? 'rounded-full bg-success' : isLast ? 'rounded-full bg-danger' : 'rounded-sm bg-text',
          )}
        />
        {!isLast && <View style={theme.style('flex-1 w-0.5 mt-1 bg-line')} />}
      </View>
      <View style={theme.style('flex-1', !isLast && 'pb-4')}>
        <Text textWithoutTranslation={area} type="subhead-3" numberOfLines={1} />
        {!!address && address !== area && (
          <Text textWithoutTranslation={address} type="body-4" tone="muted" numberOfLines={2} />
        )}
        {!!time && <Text textWithoutTranslation={`${time} • ${date}`} type="body-5" />}
      </View>
    </View>
  );
}

interface LocationCardProps {
  source?: LocationAPIEntity;
  /** The drop is the last. */
  stops: readonly LocationAPIEntity[];
  rideStartTime?: string;
  rideEndTime?: string;
  stopsInfo?: readonly StopInformation[];
}

/** Pickup, stops and drop, each with the time at which the ride was there. */
export function BookingDetailLocationCard({
  source,
  stops,
  rideStartTime,
  rideEndTime,
  stopsInfo = [],
}: LocationCardProps) {
  const t = useTranslate();
  // Sorted as a copy, because `sort` works in place and the array belongs to the caller.
  const visits = [...stopsInfo].sort((a, b) => a.stopOrder - b.stopOrder);
  // With two stops and a drop, `stops.length` is 3: index 0 takes the start, 1 and 2 the first two
  // visits, and 3 the end. Visits are matched by their position once sorted, not by the value of
  // `stopOrder`; a stop without one shows no time.
  const timeAt = (i: number) =>
    i === 0 ? rideStartTime : i === stops.length ? rideEndTime : visits[i - 1]?.waitingTimeStart;
  const [start, end] = [convertTimestamp(rideStartTime), convertTimestamp(rideEndTime)];
  // A missing place gives an empty text instead of being dropped, so the drop's area stays the
  // last of the summary's five values.
  const areas = [source, stops.at(-1)].map(place => (place ? getPlaceArea(place).toLowerCase() : ''));
  // A ride that never took place has no times to sum up. Screen readers then read out the places alone.
  const summary =
    start.date && start.time && end.time
      ? t(pastRideTexts.BookingLocationsSummary, [start.date, start.time, end.time, ...areas])
      : undefined;
  return (
    <Panel titleKey={pastRideTexts.BookingLocations}>
      <View accessible role="group" accessibilityLabel={summary}>
        {[source, ...stops].map((stop, i) => (
          <BookingDetailLocationCardStopInfo
            // biome-ignore lint/suspicious/noArrayIndexKey: a ride may come to one place twice
            key={i}
            stop={stop}
            stopTime={timeAt(i)}
            isFirst={i === 0}
            isLast={i === stops.length}
          />
        ))}
      </View>
    </Panel>
  );
}
