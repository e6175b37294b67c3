/*
 * Draws each leg with the cell that fits its tag and ends with the place of arrival. The
 * timetables are requested here for all legs together, and each transit cell gets its own leg's
 * times from them. Boarding times are worked out over the whole journey rather than per leg, so
 * every transit cell gets a function that does this on demand.
 */
import { View } from 'react-native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { useRetryWhile } from '@/app/async/use-retry-while';
import { serverNow } from '@/app/time/each-second';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { JourneyDispatch } from '../../journey/changes/journey-action';
import { scheduleOf, withSkippedWalked } from '../../journey/journey-schedule';
import { TILE_SIZE } from '../../journey/LegRow';
import { planningTexts } from '../../journey/planning-texts';
import { isFareMissing } from '../../legs/leg-fares';
import { createLegOrder } from '../../legs/leg-order';
import { getJourneyLegDestination } from '../../legs/leg-places';
import { legInfoToTimetableRequests, useTimetables } from '../../timetable/use-timetables';
import type { JourneyMapData } from '../map/journey-map-data';
import { BusTransitCellFlow } from './BusTransitCellFlow';
import { MetroTransitCell } from './MetroTransitCell';
import { type RailChanges, TrainTransitCell } from './TrainTransitCell';
import { WalkTransitCell } from './WalkTransitCell';

interface JourneyLegsListProps {
  legs: readonly LegInfo[];
  mpDispatch: JourneyDispatch;
  /**
   * Holds the `order` of a leg, not its index in `legs`.
   */
  loadingDataForLeg?: number;
  /** Missing fares are still being loaded. */
  isAwaitingFares?: boolean;
  skippedLegOrders: Readonly<Record<number, boolean>>;
  journeyMapData: JourneyMapData;
  railChanges?: RailChanges;
}

/**
 * Takes undefined because the first leg has no neighbour before it and the last has none after it.
 */
const isBusOrTrain = (leg: LegInfo | undefined) => leg?.travelMode === 'Bus' || leg?.travelMode === 'Subway';

/** A journey from its first leg to its arrival. */
export function JourneyLegsList({
  legs,
  mpDispatch,
  loadingDataForLeg,
  isAwaitingFares = false,
  skippedLegOrders,
  journeyMapData,
  railChanges,
}: JourneyLegsListProps) {
  const theme = useTheme();
  // A failed request is repeated through `refetch` for as long as `isError` holds. Until times
  // come, a leg's list falls back to an empty one.
  const { legTimetables, isError, refetch } = useTimetables(legInfoToTimetableRequests(legs));
  useRetryWhile(isError, refetch);

  const cellOf = (leg: LegInfo, position: number) => {
    const { order, legExtraInfo: info } = leg;
    // A cell is busy when its own leg is being changed, or when fares are awaited and this leg
    // lacks one. Legs that already have their fare stay usable while the others wait.
    const isDataLoading = order === loadingDataForLeg || (isAwaitingFares && isFareMissing(leg));
    const cell = { legInfo: leg, mpDispatch, isDataLoading };
    if (info.tag === 'Walk' || info.tag === 'Taxi')
      return <WalkTransitCell key={order} {...cell} isSkipped={!!skippedLegOrders[order]} />;
    // Walks and taxis have returned by now, as they need none of this. Map data, skipped legs and
    // departures are looked up by `order`, but timetables by `createLegOrder(leg)`, so the two
    // keys mustn't be mixed.
    const transit = {
      ...cell,
      mapEntries: journeyMapData[order],
      times: legTimetables[createLegOrder(leg)] ?? [],
      // Goes through all legs at the time of the call, with the skipped ones taken into account,
      // because the cells ask again as time passes. A departure that isn't found becomes NaN.
      boardsAt: () =>
        scheduleOf(withSkippedWalked(legs, skippedLegOrders), legTimetables, serverNow()).departures[order] ??
        Number.NaN,
    };
    if (info.tag === 'Bus') return <BusTransitCellFlow key={order} {...transit} bus={info.contents} />;
    if (info.tag === 'Subway') return <TrainTransitCell key={order} {...transit} {...railChanges} />;
    // Every remaining tag gets the metro cell. Only direct neighbours count: in bus, metro, walk
    // the metro is connected and loses its station options, while in bus, walk, metro it keeps
    // them. The lookup goes by array position, not by `order`.
    const isConnected = isBusOrTrain(legs[position - 1]) || isBusOrTrain(legs[position + 1]);
    return (
      <MetroTransitCell
        key={order}
        {...transit}
        canChangeVia={railChanges?.canChangeVia}
        showMetroOptions={!isConnected}
      />
    );
  };

  return (
    <View testID="journey-legs">
      {legs.map(cellOf)}
      <View style={theme.style('flex-row items-center gap-3')}>
        <View
          style={[
            theme.style('items-center justify-center rounded-full bg-dangerSoft'),
            { width: TILE_SIZE, height: TILE_SIZE },
          ]}
        >
          <LineIcon name="pin" size={20} color={theme.danger} />
        </View>
        <Text
          textKey={planningTexts.ArriveAtPlace}
          args={[getJourneyLegDestination(legs.at(-1))]}
          type="callout-1"
          style={theme.style('flex-1')}
        />
      </View>
    </View>
  );
}
