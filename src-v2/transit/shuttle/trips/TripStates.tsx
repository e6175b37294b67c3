/*
 * Draws what stands in for the list of trips: shimmering shapes while they load, and a message
 * with up to two buttons when there are none. The shapes take their sizes from shared layout
 * constants, the card's height and radius among them, so the real cards come in at the same size.
 * The message is picked by the first cause that fits, from trouble with the stops through a failed
 * load to a plain lack of trips.
 */
import { View } from 'react-native';
import { Shimmer } from '@/design/loading/Shimmer';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { StateView, type StateViewProps } from '@/design/screen/StateView';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { shuttleTexts as texts } from '../shuttle-texts';
import { SHUTTLE_TRIP_CARD_HEIGHT, SHUTTLE_TRIP_CARD_RADIUS } from './card/trip-card-layout';
import * as layout from './trip-selection-layout';
import type { TripSelection } from './use-trip-selection';

/** Where the trips will stand. */
export function ShuttleTripSelectionSkeleton() {
  const theme = useTheme();
  // The numbers of chips and cards are fixed and say nothing of the trips to come. On a short
  // screen the surplus is cut off by `overflow-hidden`.
  return (
    <View
      role="progressbar"
      testID="shuttle-trips-loading"
      style={[
        theme.style('flex-1 overflow-hidden gap-4'),
        { paddingHorizontal: layout.SHUTTLE_LIST_GUTTER, paddingTop: layout.DATE_STRIP_PADDING_TOP },
      ]}
    >
      <View style={{ flexDirection: 'row', gap: layout.DATE_CHIP_GAP }}>
        {[0, 1, 2, 3, 4].map(chip => (
          <Shimmer
            key={chip}
            width={layout.DATE_CHIP_WIDTH}
            height={layout.DATE_CHIP_HEIGHT}
            borderRadius={layout.DATE_CHIP_RADIUS}
          />
        ))}
      </View>
      <Shimmer width="100%" height={layout.PERIOD_TOGGLE_HEIGHT} borderRadius={layout.PERIOD_TOGGLE_RADIUS} />
      <Text textKey={texts.FetchingTripDetails} type="body" tone="muted" style={theme.style('text-center')} />
      {[0, 1, 2, 3].map(card => (
        <Shimmer
          key={card}
          width="100%"
          height={SHUTTLE_TRIP_CARD_HEIGHT}
          borderRadius={SHUTTLE_TRIP_CARD_RADIUS}
        />
      ))}
    </View>
  );
}

/**
 * Tied to `TripSelection` by `Pick`, so a renamed field shows up as a type error here. The caller
 * spreads its whole selection and adds `onRetry`.
 */
interface ShuttleTripEmptyStateProps
  extends Pick<TripSelection, 'fault' | 'hasFailed' | 'isReschedule' | 'editStops'> {
  onRetry(): void;
}

/** Why there are no trips, and what to do about it. */
export function ShuttleTripEmptyState({
  fault,
  hasFailed,
  isReschedule,
  editStops,
  onRetry,
}: ShuttleTripEmptyStateProps) {
  const theme = useTheme();
  const changeStart = {
    textKey: texts.ShuttleChangeStart,
    testID: 'shuttle-change-source',
    onPress: () => editStops('source'),
  };
  const changeEnd = {
    textKey: texts.ShuttleChangeDestination,
    testID: 'shuttle-change-destination',
    onPress: () => editStops('destination'),
  };
  // `as const` keeps 'Retry' a literal type. Widened to a string, it would no longer pass as a
  // text key.
  const retry = { textKey: 'Retry', testID: 'shuttle-trips-retry', onPress: onRetry } as const;

  // The order counts. A fault in the stops is told before a failed load, because loading again
  // wouldn't cure it.
  function stateOf(): StateViewProps {
    if (fault === 'noStart')
      return {
        titleKey: texts.ShuttleNoStopAtStart,
        descriptionKey: texts.ShuttleNoStopAdvice,
        action: changeStart,
      };
    if (fault === 'noEnd')
      return {
        titleKey: texts.ShuttleNoStopAtEnd,
        descriptionKey: texts.ShuttleNoStopAdvice,
        action: changeEnd,
      };
    // Changing either end cures this one, so both buttons are offered, the destination first.
    if (fault === 'sameStop')
      return {
        titleKey: texts.ShuttleSameStop,
        descriptionKey: texts.ShuttleSameStopAdvice,
        action: changeEnd,
        otherAction: changeStart,
      };
    if (hasFailed)
      return { titleKey: texts.ShuttleTripsNotLoaded, descriptionKey: 'CheckConnection', action: retry };
    // Reached with neither a fault nor a failure. During a reschedule both actions are undefined,
    // so the message stands without a button and the stops can't be changed from here.
    return {
      titleKey: texts.ShuttleNoTrips,
      descriptionKey: texts.ShuttleNoTripsAdvice,
      action: isReschedule ? undefined : changeEnd,
      otherAction: isReschedule ? undefined : changeStart,
    };
  }
  return (
    <StateView
      testID={hasFailed ? 'shuttle-trips-failed' : 'shuttle-no-trips'}
      picture={
        <View aria-hidden style={theme.style('w-[180px] h-[118px] opacity-90')}>
          <DrawnPicture name="premiumBus" />
        </View>
      }
      {...stateOf()}
    />
  );
}
