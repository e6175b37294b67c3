/*
 * Turns the actions that the journey screen dispatches into leg changes, open sheets, journey
 * selection and navigation. Actions enter through mpDispatch, which logs some of them and passes
 * them to small handlers that open a sheet, mark a leg as skipped, or close the sheet and hand a
 * leg change to useChangeLeg. While a leg is changing, loadingDataForLeg is set, and the sheets
 * opened through openFor, the preferences and the choice of another journey are held back. Skip
 * marks are local state kept per journey id, so they survive a switch to another option and back.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { LegInfo } from '@/api/entities/transit/journeys';
import type { AvailableRoute } from '@/api/entities/transit/transit-routes';
import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import type { JourneyDetailsParams } from '@/app/routes/go-to-journey-details';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { storeBusRouteDetails } from '../journey/changes/bus-route-details';
import type { JourneyAction, JourneySheet, LegSheetKind } from '../journey/changes/journey-action';
import { type LegChange, legChanges } from '../journey/changes/leg-changes';
import { useChangeLeg } from '../journey/changes/use-change-leg';
import { leaveJourney, returnToSearch } from '../journey/leave-journey';
import { withLegs } from '../legs/same-leg';
import type { JourneyPlan } from './search/use-journey-plan';

/**
 * Marks are keyed by leg order, which means little once the legs have changed. The legs they were
 * made against are therefore kept beside them, and withLegs gets both along with the current legs.
 */
interface Skipped {
  /** As they were when a leg was last skipped. */
  legs: readonly LegInfo[];
  /**
   * Lifting a skip writes false and leaves the key in place, so test the value, not whether the
   * key exists.
   */
  orders: Readonly<Record<number, boolean>>;
}

/** What each press on the journey screen does, and the sheet that is open. */
export function usePlanningActions(params: JourneyDetailsParams, plan: JourneyPlan) {
  const { journeyId = '', warning } = plan;
  const sheetRef = useRef<SheetHandle>(null);
  const [sheet, setSheet] = useState<JourneySheet>();
  const [skipped, setSkipped] = useState<Record<string, Skipped>>({});
  const { changeLeg, loadingDataForLeg } = useChangeLeg(plan);
  const legs = plan.journey?.legs ?? [];
  const marks = skipped[journeyId];
  // Worked out on each render from the stored marks and the legs as they are now. A journey
  // without marks gets an empty record, so lookups by order need no null check.
  const skippedLegOrders = marks ? withLegs(marks.orders, marks.legs, legs) : {};
  const isChanging = loadingDataForLeg !== undefined;

  // The content is set before the sheet is presented. Closing only dismisses the sheet and leaves
  // this state as it was, so a set value doesn't prove that a sheet is visible.
  const open = (wanted: JourneySheet) => {
    setSheet(wanted);
    sheetRef.current?.present();
  };
  const close = () => sheetRef.current?.dismiss();
  const openFor = (legOrder: number, kind: LegSheetKind) => {
    if (!isChanging) open({ kind, legOrder });
  };
  // The sheet is dismissed first and the change starts right away, without waiting for the sheet
  // to be gone.
  const change = (legOrder: number, how: LegChange) => {
    close();
    changeLeg(legOrder, how);
  };
  // Builds on the marks already fitted to the current legs and stores those same legs with them,
  // so the pair stays consistent. With leg 1 skipped, skipping leg 3 stores { 1: true, 3: true };
  // bringing leg 1 back then stores { 1: false, 3: true }.
  const markSkipped = (legOrder: number, isSkipped: boolean) =>
    setSkipped({
      ...skipped,
      [journeyId]: { legs, orders: { ...skippedLegOrders, [legOrder]: isSkipped } },
    });

  // As an effect event it can use the latest open without being a dependency. The sheet then comes
  // up when the warning appears or changes, not on each render.
  const warn = useEffectEvent(() => open({ kind: 'warning' }));
  useEffect(() => {
    if (warning) warn();
  }, [warning]);

  const switchLegMode = (legOrder: number, newMode: 'Walk' | 'Taxi') => {
    logger.logInfo(
      `Initiating leg mode switch for journey ${journeyId}, leg ${legOrder} to ${newMode}`,
      'BookingFlow',
    );
    // A skipped leg is only brought back by this press: its mark is lifted and no leg change is
    // requested.
    if (skippedLegOrders[legOrder]) markSkipped(legOrder, false);
    else change(legOrder, legChanges.mode(newMode));
  };

  const handleConfirmBusChange = (route: AvailableRoute, legOrder: number) =>
    change(legOrder, async leg => {
      const info = plan.journey?.legs.find(({ order }) => order === legOrder)?.legExtraInfo;
      const bus = info?.tag === 'Bus' ? info.contents : undefined;
      // A pick without a quote on the route the leg already has changes only the kind of bus. For
      // a leg on route 12, picking 12 without a quoteId goes to busKind; picking 12 with a
      // quoteId, or picking route 14, goes to busRoute. A leg that isn't a bus also takes
      // busRoute.
      const isOnSameRoute = bus?.routeCode === route.routeCode && !route.quoteId;
      const how = bus && isOnSameRoute ? legChanges.busKind(route, bus) : legChanges.busRoute(route);
      const changed = await how(leg);
      // Not awaited, so the changed leg is returned without waiting for the details to be stored.
      // If the change fails, the await above throws and nothing is stored.
      void storeBusRouteDetails(changed, legOrder, route.routeShortName);
      return changed;
    });

  const handleShowRideOptions = (legOrder: number) => openFor(legOrder, 'rideOptions');
  // Swaps the content without presenting, so the choice shows up in a sheet that is already open.
  const handleChangeVehicle = (legOrder: number) => setSheet({ kind: 'chooseRide', legOrder });
  const switchVehicle = (legOrder: number, estimateId: string) =>
    change(legOrder, legChanges.taxi(estimateId));
  const handleSkipRide = (legOrder: number) => markSkipped(legOrder, true);
  const handleShowBusRouteSelection = (legOrder: number) => openFor(legOrder, 'busRoutes');
  const handleShowVehicleTierOptions = (legOrder: number) => openFor(legOrder, 'tiers');
  const handleSelectAndChangeVehicleTier = (legOrder: number, quoteId: string) =>
    change(legOrder, legChanges.tier(quoteId));
  const handleChangeAlternateJourneyLeg = (legOrder: number, journeyLegId: string) =>
    change(legOrder, legChanges.via(journeyLegId));

  // Leg changes started from here return nothing to wait for; their progress shows in
  // loadingDataForLeg.
  const mpDispatch = (action: JourneyAction) => {
    switch (action.type) {
      case 'SELECT_JOURNEY':
        return isChanging ? undefined : plan.select(action.option);
      case 'SWITCH_MODE':
        logEvent('VR_JOURNEY_INFO_SWITCH_MODE', { legOrder: action.legOrder, newMode: action.newMode });
        return switchLegMode(action.legOrder, action.newMode);
      case 'SHOW_RIDE_OPTIONS':
        logEvent('VR_JOURNEY_INFO_SHOW_RIDE_OPTIONS', { legOrder: action.legOrder });
        return handleShowRideOptions(action.legOrder);
      case 'CHANGE_VEHICLE':
        logEvent('VR_JOURNEY_INFO_CHANGE_VEHICLE', { legOrder: action.legOrder });
        return handleChangeVehicle(action.legOrder);
      case 'CONFIRM_CHANGE_VEHICLE':
        return switchVehicle(action.legOrder, action.estimateId);
      case 'SKIP_RIDE':
        logEvent('VR_JOURNEY_INFO_SKIP_RIDE', { legOrder: action.legOrder });
        return handleSkipRide(action.legOrder);
      case 'SHOW_SWITCH_BUS_ROUTE_MODAL':
        return handleShowBusRouteSelection(action.legOrder);
      // Picking a route in the list is only logged. The leg changes on CONFIRM_BUS_CHANGE.
      case 'SWITCH_BUS_ROUTE':
        return logEvent('VR_JOURNEY_INFO_SWITCH_BUS_ROUTE', { routeCode: action.routeInfo.routeCode });
      case 'CONFIRM_BUS_CHANGE':
        logEvent('VR_JOURNEY_INFO_CONFIRM_BUS_CHANGE', { routeCode: action.routeInfo.routeCode });
        return handleConfirmBusChange(action.routeInfo, action.legOrder);
      case 'SHOW_VEHICLE_TIER_OPTIONS':
        logEvent('VR_JOURNEY_INFO_SHOW_VEHICLE_TIER_OPTIONS', { legOrder: action.legOrder });
        return handleShowVehicleTierOptions(action.legOrder);
      case 'SELECT_AND_CHANGE_VEHICLE_TIER':
        return handleSelectAndChangeVehicleTier(action.legOrder, action.quoteId);
      case 'SHOW_VIA_POINTS_MODAL':
        return openFor(action.legOrder, 'viaPoints');
      case 'SELECT_ALTERNATE_JOURNEY_LEG':
        logEvent('VR_JOURNEY_INFO_SELECT_ALTERNATE_LEG', { legOrder: action.legOrder });
        return handleChangeAlternateJourneyLeg(action.legOrder, action.newJourneyLegId);
      case 'SHOW_METRO_OPTIONS':
        return openFor(action.legOrder, 'metroStations');
      case 'CONFIRM_METRO_ROUTE':
        return change(action.legOrder, legChanges.stations(action.stations));
      // Opens even while a leg is changing, unlike the preferences below.
      case 'SHOW_AUTO_INFO_POPUP':
        return open({ kind: 'autoInfo' });
      case 'MORE_OPTIONS':
        return isChanging ? undefined : open({ kind: 'preferences' });
      case 'CLOSE_SHEET':
        return close();
      case 'RETRY':
        return plan.retry();
      case 'GO_BACK_TO_SEARCH':
        return returnToSearch(plan.ends);
      case 'GO_BACK':
        logEvent('VR_JOURNEY_INFO_GO_BACK');
        return leaveJourney(params, plan.ends, plan.isOfRideSearch);
    }
  };

  return { mpDispatch, sheet, sheetRef, loadingDataForLeg, skippedLegOrders };
}
