import {
  buildPremiumBusData,
  type PremiumBusSlot,
  pickDefaultArrival,
  type SlotQuery,
} from '../../buses/premium/premium-slots';
import { dateLabelOf } from '../../buses/premium/premium-times';
import { stopsBefore } from './answer-routes';
import type { RouteStop } from './records';
import { findStop } from './rider-stops';
import { getEtaStringFromSeconds, secondsUntil } from './times';

/** A trip is identified by its bus and trip ids: a slot's own id changes when earlier trips drop out. */
export type ChosenTrip = Pick<PremiumBusSlot, 'vehicleNumber' | 'tripId' | 'boardsAt'>;

/** The slots of a premium route, and where the bus of the chosen one is. */
export function derivePremiumArrivals(
  query: SlotQuery,
  chosen: ChosenTrip | undefined,
  routeStops: readonly RouteStop[],
  now: number,
) {
  const { arrivals, dateGroups, slotById } = buildPremiumBusData(query);
  const isChosen = (slot?: PremiumBusSlot) =>
    !!chosen && slot?.vehicleNumber === chosen.vehicleNumber && slot.tripId === chosen.tripId;
  // A trip that fills up gives way to the next of its own day: nobody wants
  // today's seat in place of tomorrow's.
  const dueAt = ({ id }: { id: string }) => slotById[id]?.slot.boardsAt ?? 0;
  const sameDay = arrivals.filter(
    each => chosen && dateLabelOf(dueAt(each)) === dateLabelOf(chosen.boardsAt),
  );
  const arrival =
    arrivals.find(({ id }) => isChosen(slotById[id]?.slot)) ??
    sameDay.find(each => dueAt(each) >= (chosen?.boardsAt ?? 0)) ??
    sameDay.at(-1) ??
    pickDefaultArrival(arrivals);
  const entry = arrival && slotById[arrival.id];
  const bus = entry?.tracking.data?.vehicle;
  const next = bus?.eta?.[0];
  const stopsCount = bus ? stopsBefore(bus, entry?.slot.sourceStopCode) : -1;
  const waitAt = (index: number) => {
    const seconds = secondsUntil(bus?.eta?.[index], now);
    return seconds === undefined ? undefined : getEtaStringFromSeconds(seconds);
  };
  return {
    slotById,
    selectedSlot: entry?.slot,
    ui: {
      premiumArrivals: arrivals,
      premiumDateGroups: dateGroups,
      selectedPremiumArrivalId: arrival?.id,
      selectedSlotHasLive: !!bus,
      scheduledFallbackText: entry?.scheduledFallbackText,
      liveVehicleNextStopId: next?.stop_id,
      liveNextStopName: findStop(routeStops, next?.stop_id)?.stopName ?? next?.stopName,
      liveEtaToNextStop: waitAt(0),
      liveEtaToSourceFormatted: waitAt(stopsCount),
      liveToSourceStopsCount: stopsCount,
    },
  };
}
