/*
 * Puts up the screen on which a rider picks a shuttle trip. `useTripSelection` supplies the data
 * and handlers, and `Trips` shows the header with one of three bodies below it: a skeleton while
 * loading, the list of the chosen day, or an empty state. In the list, one scroll object is shared
 * by the date strip, the period toggle and the scroll view, so a tap on either control can move
 * the list. A retry mounts `Trips` afresh under a new key instead of repairing its state in place.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { goBack } from '@/app/routes/navigate';
import { snappingCard, snappingList } from '@/design/lists/snapping';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { PremiumBusArrival } from '../../buses/premium/premium-slots';
import { useEndOfReschedule } from '../reschedule-mode';
import { shuttleTexts as texts } from '../shuttle-texts';
import { ShuttleTripCard, useShuttleRouteTagBadge } from './card/ShuttleTripCard';
import { ShuttleDateStrip, ShuttlePeriodToggle } from './ShuttleDateStrip';
import { ShuttleRouteHeader } from './ShuttleRouteHeader';
import { ShuttleTripEmptyState, ShuttleTripSelectionSkeleton } from './TripStates';
import { CARD_GAP } from './trip-list';
import { LIST_PADDING_BOTTOM, LIST_PADDING_TOP, SHUTTLE_LIST_GUTTER } from './trip-selection-layout';
import { useShuttleListScroll } from './use-shuttle-list-scroll';
import { type TripSelection, useTripSelection } from './use-trip-selection';

interface ShuttleTripRowProps {
  arrival: PremiumBusArrival;
  onSelect(arrival: PremiumBusArrival): void;
}

function ShuttleTripRow({ arrival, onSelect }: ShuttleTripRowProps) {
  const badgeOf = useShuttleRouteTagBadge();
  return (
    <View style={snappingCard}>
      <ShuttleTripCard
        arrival={arrival}
        routeTagBadge={badgeOf(arrival.routeTag)}
        onPress={() => onSelect(arrival)}
      />
    </View>
  );
}

function TripsOfDay({ dayTrips, dateTabs, dateLabel, selectDate, handleTripSelect }: TripSelection) {
  const theme = useTheme();
  const scroll = useShuttleListScroll(dayTrips);
  // `style` is taken out of the snapping props to be merged into the style array below. Left in
  // the spread, it would be overridden by the `style` prop that follows it.
  const { style: snapping, ...snap } = snappingList(scroll.snapInterval, false);
  return (
    <>
      <ShuttleDateStrip
        dateTabs={dateTabs}
        selectedDateLabel={dateLabel}
        onSelectDate={label => {
          selectDate(label);
          // Runs along with the change of day, so that an offset reached in one day's list isn't
          // carried into the next.
          scroll.resetScroll();
        }}
      />
      <ShuttlePeriodToggle tripPeriod={scroll.tripPeriod} onSelectPeriod={scroll.scrollToPeriod} />
      <ScrollView
        ref={scroll.list}
        {...snap}
        tabIndex={0}
        testID="shuttle-trips"
        scrollEventThrottle={32}
        onScroll={scroll.handleScroll}
        onMomentumScrollEnd={scroll.handleMomentumScrollEnd}
        onLayout={({ nativeEvent }) => scroll.handleListLayout(nativeEvent.layout.height)}
        style={[theme.style('flex-1'), snapping, { scrollPaddingTop: LIST_PADDING_TOP } as object]}
        contentContainerStyle={{
          gap: CARD_GAP,
          paddingHorizontal: SHUTTLE_LIST_GUTTER,
          paddingTop: LIST_PADDING_TOP,
          paddingBottom: LIST_PADDING_BOTTOM + scroll.footerHeight,
        }}
      >
        {dayTrips.map(({ arrival }) => (
          <ShuttleTripRow key={arrival.id} arrival={arrival} onSelect={handleTripSelect} />
        ))}
      </ScrollView>
    </>
  );
}

function Trips({ onRetry }: { onRetry(): void }) {
  const theme = useTheme();
  const selection = useTripSelection();
  const { sourceName, destinationName, isLoading, dayTrips, isMoved, onPressStops } = selection;
  // Built apart from the three bodies, so the way back and the stops stay in reach while trips
  // load or when there are none.
  const header = (
    <View style={theme.style('px-4 pt-1')}>
      <ShuttleRouteHeader
        sourceName={sourceName}
        destinationName={destinationName}
        onPressStops={onPressStops}
        onBack={goBack}
      />
    </View>
  );
  // Loading wins over trips that are already there, so the bodies never stand together. The note
  // on moved stops is tested on its own and may stand above the skeleton. The screen itself
  // doesn't scroll, since the list inside does.
  return (
    <Screen
      header={header}
      background="page"
      scrolls={false}
      isPadded={false}
      testID="shuttle-trip-selection"
    >
      {isMoved && dayTrips.length > 0 && (
        <Text
          textKey={texts.ShuttleCallsElsewhere}
          args={[sourceName, destinationName]}
          type="body-4"
          tone="muted"
          style={theme.style('px-5 pt-3 text-center')}
        />
      )}
      {isLoading && <ShuttleTripSelectionSkeleton />}
      {!isLoading && dayTrips.length > 0 && <TripsOfDay {...selection} />}
      {!isLoading && dayTrips.length === 0 && <ShuttleTripEmptyState {...selection} onRetry={onRetry} />}
    </Screen>
  );
}

/** The shuttle trips to choose from. */
export function ShuttleTripSelection() {
  // Serves only as the key below: going from 0 to 1 unmounts `Trips` and drops the state its hooks
  // held. `useEndOfReschedule` is called out here, so a retry doesn't mount it again.
  const [round, setRound] = useState(0);
  useEndOfReschedule();
  return <Trips key={round} onRetry={() => setRound(round + 1)} />;
}
