import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import { serverNow } from '@/app/time/each-second';
import { refsContext as refs } from '@/design/sheet/shared-refs/refs-context';
import { tellFailure } from '@/design/toast/tell-failure';
import {
  findLeg,
  goesBy,
  isDriverExpected,
  isFinished,
  isIn,
  type LiveJourneyLeg,
  PUBLIC_MODES,
  RAIL_MODES,
  type RouteStop,
  TAXI_MODES,
  UNBOOKED,
} from '../../../journey/live-leg';
import { isLegOrderGreaterThan, isLegOrderLessThan, type LegOrder } from '../../../legs/leg-order';
import { liveTexts as texts } from '../../live-texts';
import { identifyTrain, identifyTrainFromStation } from '../checks/identify-train';
import {
  removeConfirmedBoardingTimeFromCache,
  setConfirmedBoardingDataInCache,
} from '../tracking/tracking-cache';
import type { JourneyHandlerContext } from './handler-context';

export interface LegUpdate {
  legOrder: LegOrder;
  status: 'WAITING' | 'INVEHICLE' | 'EXITSTATION' | 'COMPLETED';
}

/** Also those that a first look shows as finished: that isn't kept. */
function completeEarlierLegs({ allLegs, actions }: JourneyHandlerContext, order: LegOrder) {
  for (const { staticInfo } of allLegs) {
    if (isLegOrderLessThan(staticInfo.legOrder, order)) void actions.markLegComplete(staticInfo.legOrder);
  }
}

/** Checks the rider in on a leg's vehicle, and completes the legs before it. */
export function onCheckInConfirmation(
  context: JourneyHandlerContext,
  leg: LiveJourneyLeg,
  station?: RouteStop,
) {
  const { legOrder } = leg.staticInfo;
  // The check-in would complete an earlier taxi leg, whose driver would then come for nobody.
  if (context.allLegs.slice(0, context.allLegs.indexOf(leg)).some(isDriverExpected))
    return tellFailure(texts.RideEndsByDriver, 5000);
  const now = serverNow();
  const leftAt = station
    ? identifyTrainFromStation(station.stopCode, leg, now)
    : (identifyTrain(leg.riderLocation, leg, now, leg.riderLocationHistory) ?? now);
  setConfirmedBoardingDataInCache(context.journeyId, legOrder, {
    confimationTimestamp: leftAt,
    lastCrossedStopCode: station?.stopCode,
    detectedWithSuperReliableLocation: false,
  });
  void context.actions.checkIn(legOrder);
  completeEarlierLegs(context, legOrder);
}

/** The leg that a check-in is for: the current one, or the vehicle that the current walk or taxi leads to. */
export const legToBoard = ({ allLegs }: Pick<JourneyHandlerContext, 'allLegs'>) =>
  allLegs.find(leg => goesBy(leg, PUBLIC_MODES) && !isFinished(leg) && leg.userState === 'WAITING');

export const onPressCheckIn = () => refs.liveJourneyTransitCheckInModalRef.current?.present();

export const onPressExitStation = ({ actions }: JourneyHandlerContext, legOrder: LegOrder) =>
  void actions.reachedStation(legOrder);

export function markLegComplete({ actions, allLegs }: JourneyHandlerContext, legOrder: LegOrder) {
  if (goesBy(findLeg(allLegs, legOrder), RAIL_MODES)) logEvent('METRO_TICKET_RIDE_COMPLETED');
  void actions.markLegComplete(legOrder);
}

export const onPressSkipAndTakeNext = ({ actions }: JourneyHandlerContext, legOrder: LegOrder) =>
  void actions.skipCurrentVehicle(legOrder);

/** Why a status can't be set by hand. A taxi leg is begun and ended by its driver, through the booking. */
function refusalOf(leg: LiveJourneyLeg, { status }: LegUpdate) {
  if (!goesBy(leg, TAXI_MODES)) return undefined;
  if (status === 'INVEHICLE') return 'Cannot check in auto or taxi or walk leg';
  if (status === 'COMPLETED' && !isIn(leg, UNBOOKED))
    return 'Cannot mark auto or taxi leg, please either cancel or ask driver to complete the leg';
  return undefined;
}

/** Applies what the rider says about where they are. Earlier legs are complete, later ones still to come. */
export function onLegManualUpdate(context: JourneyHandlerContext, update: LegUpdate) {
  const { journeyId, actions, allLegs } = context;
  const { legOrder, status } = update;
  const leg = findLeg(allLegs, legOrder);
  if (!leg) return;
  const refusal = refusalOf(leg, update);
  if (refusal) {
    logger.error(refusal, legOrder);
    return tellFailure(texts.RideEndsByDriver);
  }
  // The engine runs after each change. Going backwards never leaves an open leg before a completed one.
  for (const later of allLegs.map(each => each.staticInfo.legOrder).reverse()) {
    if (!isLegOrderGreaterThan(later, legOrder)) break;
    removeConfirmedBoardingTimeFromCache(journeyId, later);
    void actions.updateLegStatus(later, 'VEHICLEBOOKINGPENDING');
  }

  if (status === 'COMPLETED') markLegComplete(context, legOrder);
  else if (status === 'EXITSTATION') void actions.reachedStation(legOrder);
  else if (!goesBy(leg, PUBLIC_MODES)) {
    if (!leg.taxiBookingId) void actions.updateLegStatus(legOrder, 'VEHICLEBOOKINGPENDING');
  } else if (status === 'WAITING') {
    removeConfirmedBoardingTimeFromCache(journeyId, legOrder);
    void actions.updateLegStatus(legOrder, 'VEHICLEISARRIVING');
  } else if (goesBy(leg, RAIL_MODES)) refs.liveJourneyMetroConfirmLocationBottomSheetRef.current?.present();
  else void actions.checkIn(legOrder);
  completeEarlierLegs(context, legOrder);
}

export function handleMetroStationConfirm(
  legOrder: LegOrder,
  station: RouteStop,
  context: JourneyHandlerContext,
) {
  const leg = findLeg(context.allLegs, legOrder);
  if (!leg) return;
  if (station.lat && station.lon) context.positionOverride(station);
  onCheckInConfirmation(context, leg, station);
  refs.liveJourneyMetroConfirmLocationBottomSheetRef.current?.dismiss();
}

export function handleLegUpdate(update: LegUpdate, context: JourneyHandlerContext) {
  const leg = findLeg(context.allLegs, update.legOrder);
  if (!leg) return;
  const [atStart, atEnd] =
    leg.transitMode === 'WALK' ? ['INVEHICLE', 'COMPLETED'] : ['WAITING', 'EXITSTATION'];
  if (update.status === atStart) context.positionOverride(leg.staticInfo.origin.latLong);
  if (update.status === atEnd) context.positionOverride(leg.staticInfo.destination.latLong);
  refs.liveJourneyUpdateTransitBottomSheetRef.current?.dismiss();
  refs.liveJourneyListBottomSheetRef.current?.dismiss();
  refs.liveJourneyListDetailBottomSheetRef.current?.dismiss();
  onLegManualUpdate(context, update);
}
