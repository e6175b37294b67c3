/*
 * Shows one bus route at one boarding stop as a pressable card, with its next departures and a
 * hint whether a bus is tracked. Two independent requests feed it: the timetable gives the times
 * for both the line of text and the sheet, and a poll for live vehicles decides the tone of that
 * line and the note below it. The card keeps the ref of the timetable sheet that it renders beside
 * itself, and a press presents that sheet.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { useEachSecond } from '@/app/time/use-each-second';
import { LineIcon } from '@/design/icons/LineIcon';
import { AnimatedImage } from '@/design/pictures/AnimatedImage';
import { ScalePressable } from '@/design/press/ScalePressable';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useServiceabilityPoll } from '../../buses/serviceability/use-serviceability-poll';
import { trackingTexts } from '../../buses/tracking-texts';
import { useTimetableRouteCodeStopStopCodeGetQuery } from '../../endpoints/timetable-endpoints';
import { formatArrivalTime } from '../../journey/time-texts';
import { getServiceTierImage, readable } from '../../live/engine/legs/leg-descriptions';
import { removeWordBuses } from '../../modes/tier-names';
import { getNextTwoTimes, toTimetableTimes } from '../../network/departure-times';
import { getTransitMetaInfoLabel } from '../../tickets/data/tier-labels';
import { MemoizedNewTimeTableUI } from '../../timetable/TimetableSheet';
import { oneRouteTexts as texts } from './one-route-texts';
import type { RideSummaryProps } from './RideSummary';

/** Whether any bus is tracked seldom changes. */
const TRACKED_POLL_MS = 60_000;

/** The kind of bus and when the next ones come. A press opens the stop's timetable. */
export function BusTransitInfoCard({
  source,
  routeCode,
  serviceTier,
  serviceName,
  lastStop,
}: RideSummaryProps) {
  const theme = useTheme();
  const sheet = useRef<SheetHandle>(null);
  const { data } = useTimetableRouteCodeStopStopCodeGetQuery({
    routeCode,
    stopCode: source.code,
    vehicleType: 'BUS',
  });
  // Until the query has data this works on an empty list, and the card is rendered all the same,
  // but disabled and without a chevron.
  const times = toTimetableTimes((data?.timetable ?? []).map(entry => entry.timeOfDeparture));
  // Computed again each second, because which departures come next depends on the clock and not
  // just on the data. Where none are left, the line of times isn't rendered.
  const next = useEachSecond(() => getNextTwoTimes(times).map(formatArrivalTime).join(', '));
  // Undefined until the first answer. That is why the note below compares with false: a rider
  // isn't told that no bus is tracked before this is known.
  const [isTracked, setIsTracked] = useState<boolean>();
  useServiceabilityPoll({
    request: {
      body: { routeCodes: [{ legOrder: 0, routeCodes: [routeCode] }], sourceStopCode: source.code },
    },
    intervalMs: TRACKED_POLL_MS,
    // One live vehicle is enough, in whichever leg or route of the answer it stands. The request
    // names a single route, as leg 0.
    onAnswer: ({ legs }) =>
      setIsTracked(
        legs.some(leg => leg.routeWithLiveVehicles.some(({ liveVehicles }) => liveVehicles.length > 0)),
      ),
    // Without a connection, the last answer is still the best guess.
    onError() {},
  });
  // The code of the stop stands in where there is no readable name, so the card and the sheet have
  // something to show.
  const stopName = readable(source.name) ?? source.code;
  return (
    <>
      <ScalePressable
        testID="bus-info-card"
        disabled={times.length === 0}
        onPress={() => sheet.current?.present()}
        style={theme.style('flex-row items-center gap-3 p-4 rounded-2xl border border-line bg-surface')}
      >
        <View aria-hidden style={theme.style('w-16 h-10')}>
          <AnimatedImage
            image={getServiceTierImage('BUS', serviceTier ?? 'ORDINARY')}
            resizeMode="contain"
            style={{ width: 64, height: 40 }}
          />
        </View>
        <View style={theme.style('flex-1')}>
          <Text
            textWithoutTranslation={
              removeWordBuses(serviceName) || (serviceTier && getTransitMetaInfoLabel(serviceTier))
            }
            type="subhead-1"
          />
          <Text textKey={texts.SeeNextBuses} args={[stopName]} type="body-4" tone="muted" numberOfLines={2} />
          {!!next && (
            <Text textWithoutTranslation={next} type="body-5" tone={isTracked ? 'success' : 'text'} />
          )}
          {isTracked === false && (
            <Text testID="no-bus-tracked" textKey={trackingTexts.NoBusIsTracked} type="body-5" tone="muted" />
          )}
        </View>
        {times.length > 0 && <LineIcon name="chevron-right" size={20} color={theme.faint} />}
      </ScalePressable>
      <MemoizedNewTimeTableUI
        sheetRef={sheet}
        times={times}
        source={stopName}
        mode="Bus"
        towardsStation={readable(lastStop)}
      />
    </>
  );
}
