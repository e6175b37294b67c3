/*
 * Carries out what a rider with a booked bus can ask for: see the ticket, check in, end the trip
 * or look for another way to travel. A leg on a pass leads to the passes screen in place of a
 * ticket or check-in. Ending a trip has a fixed order: the leg is marked as arrived, then the
 * remaining rides decide whether the whole journey is completed, and only after that is its local
 * data dropped.
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import { wait } from '@/app/async/wait';
import { logger } from '@/app/log/logger';
import { navigate } from '@/app/routes/navigate';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { beginLead } from '@/design/toast/begin-lead';
import { openTransitSearchOnHome } from '@/places/search/start/open-transit-search';
import { isPrebookedBusTier } from '../../buses/premium/premium-routes';
import type { BusTrackingParams } from '../../buses/tracking-params';
import { trackingTexts as texts } from '../../buses/tracking-texts';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { selectJourneyLegs } from '../../journey/journey-selectors';
import { journeyActions } from '../../journey/journey-slice';
import { isShuttleJourney } from '../../legs/is-shuttle-journey';
import { isOnPass } from '../../legs/leg-status';
import { navigateToPassesScreen } from '../../live/engine/handlers/screen-handlers';
import { journeyActionsFor } from '../../live/engine/journey-actions';
import { journeyLeft } from '../../live/followed-journey';
import { isDriverComing } from '../../live/journey-end';
import { getCachedJourneyInfoFromMMKV } from '../../tickets/offline-tickets';
import { fetchTickets } from '../../tickets/use-ticket-data';
import { forgetBookedBus } from './bus-missed-slice';

const SHEET_MOUNTS_WITHIN_MS = 300;

/**
 * Picks one of three places: the passes screen for a leg on a pass, the `shuttleTicket` screen if
 * the config enables it and the journey is a shuttle's, and otherwise the ticket sheet.
 */
export async function showTicket({ journeyId }: BusTrackingParams, leg: LegInfo | undefined) {
  if (leg && isOnPass(leg)) return navigateToPassesScreen();
  const lead = beginLead();
  const { shuttleTicketUIV2 } = selectAppConfig(store.getState()).flowConfig;
  // The copy on the device needs no network, which may be missing where the shuttle stops.
  const kept = getCachedJourneyInfoFromMMKV().find(each => each.journeyId === journeyId);
  // A failed reload becomes undefined and not an error, so the rider still gets the ticket sheet
  // below.
  const journey =
    shuttleTicketUIV2 && journeyId
      ? (kept ?? (await reloadJourney(journeyId).catch(() => undefined)))
      : undefined;
  if (journey && isShuttleJourney(journey))
    return void lead(() => navigate('shuttleTicket', { journey }), texts.ShowTicket);
  // The sheet's ref may not be set yet, so it gets one wait of 300 ms to mount. If the ref is
  // still empty afterwards, the optional call below presents nothing.
  if (!refsContext.ticketUIRef.current) await wait(SHEET_MOUNTS_WITHIN_MS);
  lead(() => refsContext.ticketUIRef.current?.present(journeyId), texts.ShowTicket);
}

/**
 * Whether no ride follows this leg, and no driver is on the way. Only then does
 * the journey end with this bus.
 */
async function isLastRide(journeyId: string, legOrder: number) {
  // An empty list means that the legs aren't known here, not that no ride follows, so they are
  // loaded before deciding. If that fails, the error reaches the `catch` in `endTrip`.
  const known = selectJourneyLegs(store.getState(), journeyId);
  const legs = known.length > 0 ? known : (await reloadJourney(journeyId)).legs;
  // After a bus at order 1, a walk at order 2 lets the journey end, while a metro leg at order 2
  // keeps it going. Drivers are checked separately, since a taxi leg can have a lower order than
  // the bus.
  return (
    !isDriverComing(store.getState(), journeyId) &&
    !legs.some(leg => leg.order > legOrder && leg.travelMode !== 'Walk')
  );
}

/** Whether the trip has ended. After a failure it can be tried again. */
export async function endTrip(
  { journeyId = '', legOrder }: BusTrackingParams,
  onFailure?: (error: unknown) => void,
) {
  try {
    const { updateLegStatus, completeJourney } = journeyActionsFor(journeyId);
    // Order 0 is a valid leg, hence the comparison with undefined and not a plain truth test.
    if (journeyId && legOrder !== undefined)
      await updateLegStatus(String(legOrder), 'RIDEREACHEDDESTINATION');
    if (journeyId && (await isLastRide(journeyId, legOrder ?? 0))) {
      // Completion is awaited before anything local is dropped. If it throws, the legs and the
      // saved state of the bus remain for another try.
      await completeJourney();
      dispatch(journeyActions.clearJourneyData({ id: journeyId }));
      dispatch(forgetBookedBus({ journeyId }));
      journeyLeft(journeyId, 'over');
      // Its tickets count as used from now on.
      void fetchTickets();
    }
    return true;
  } catch (error) {
    logger.error('[BusTracking] Failed to end trip:', error);
    onFailure?.(error);
    return false;
  }
}

export const exploreOtherModes = () => openTransitSearchOnHome('bus_missed');

export function goToCheckIn({ journeyId, legOrder }: BusTrackingParams, legInfo: LegInfo | undefined) {
  if (!journeyId || legOrder === undefined || !legInfo) return;
  if (isOnPass(legInfo)) return navigateToPassesScreen();
  const { legExtraInfo: info } = legInfo;
  // The test of the tag narrows `contents` to that of a bus leg, the kind whose service tier is
  // read here. Other legs get false.
  const skipActivatedVideo =
    info.tag === 'Bus' && isPrebookedBusTier(info.contents.selectedServiceTier?.serviceTierType);
  const params = { legInfo, journeyId, legOrder, skipActivatedVideo };
  navigate('busOtpFlow', { state: 'Activate', params });
}
