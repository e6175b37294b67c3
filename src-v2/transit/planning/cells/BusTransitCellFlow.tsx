/*
 * Shows a bus leg as a single ride in the shared transit cell and adds what live tracking knows.
 * The upcoming vehicles of this route at the boarding stop are narrowed to the live ones, and
 * these decide the live times, the tracking link and which view a press opens. Changes of route
 * leave through `mpDispatch`, either from the link or from the callback given to the timetable
 * hook.
 */
import type { BusLegExtraInfo } from '@/api/entities/transit/journey-legs';
import { useTranslate } from '@/i18n/translate';
import { planningTexts as texts } from '../../journey/planning-texts';
import { MODES } from '../../modes/modes';
import { otherLinesOf } from '../../network/other-lines';
import { useLiveOrGTFS } from '../../timetable/use-live-or-gtfs';
import { arrivalsOf, useUpcomingVehicle } from '../../timetable/use-upcoming-vehicle';
import type { TransitCellProps } from './leg-cell-props';
import { TransitLegCell } from './TransitLegCell';

/**
 * With five other lines, the note names the first three and leaves out the rest.
 */
const OTHER_ROUTES_SHOWN = 3;

export function BusTransitCellFlow({ bus, ...cell }: TransitCellProps & { bus: BusLegExtraInfo }) {
  const t = useTranslate();
  const { routeCode, routeName, originStop, destinationStop, selectedServiceTier } = bus;
  const others = otherLinesOf(bus);
  const { allUpcomingVehicles, answeredAt } = useUpcomingVehicle({
    routeCode,
    stopCode: originStop.code,
    vehicleType: 'BUS',
  });
  const tracked = allUpcomingVehicles.filter(({ source }) => source === 'LIVE');
  const name = routeName ?? t(MODES.bus.label);
  const { handleLiveOrGTFS, timeTableBottomSheetModalRef } = useLiveOrGTFS({
    routeCode,
    destinationStop,
    sourceStop: originStop,
    legOrder: cell.legInfo.order,
    fromJourneyInfoScreen: true,
    // Asks for confirmation only if the choice changes something: another route code, or the same
    // route with another service tier. Tiers are compared only when both are known, so the same
    // route with a missing tier counts as no change.
    onBusRouteSwitch(routeInfo) {
      const kind = selectedServiceTier?.serviceTierType;
      const isOtherKind = !!kind && !!routeInfo.serviceTierType && routeInfo.serviceTierType !== kind;
      if (routeInfo.routeCode !== routeCode || isOtherKind)
        cell.mpDispatch({ type: 'CONFIRM_BUS_CHANGE', legOrder: cell.legInfo.order, routeInfo });
    },
  });
  // Serves both the tracking link and the departures line. The link is there only with a live
  // vehicle, while the line can also be pressed without one and then opens as 'GTFS'.
  const showDepartures = () => handleLiveOrGTFS(cell.times, tracked.length > 0 ? 'LIVE' : 'GTFS');
  const trackBus = { textKey: texts.LegTrackBus, testID: 'leg-track-bus', onPress: showDepartures };
  const changeBus = {
    textKey: texts.ChangeBusRoute,
    testID: 'leg-change-bus',
    onPress: () => cell.mpDispatch({ type: 'SHOW_SWITCH_BUS_ROUTE_MODAL', legOrder: cell.legInfo.order }),
  };
  return (
    <TransitLegCell
      {...cell}
      rides={[{ name, color: MODES.bus.stroke, originStop, destinationStop, mapEntry: cell.mapEntries?.[0] }]}
      note={others.length > 0 && t(texts.AlsoByRoutes, [others.slice(0, OTHER_ROUTES_SHOWN).join(', ')])}
      liveTimes={arrivalsOf(tracked, answeredAt)}
      timetableRef={timeTableBottomSheetModalRef}
      onDeparturesPress={showDepartures}
      links={[tracked.length > 0 && trackBus, changeBus]}
    />
  );
}
