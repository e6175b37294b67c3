/*
 * Does what follows once an order has been fulfilled or has failed: analytics, counters and, after
 * a success, fetching what was bought. `settleSuccess` goes on to a pass or to a journey, and both
 * ways resolve to a function that shows the purchase, so the caller decides when to run it. If the
 * fetch yields nothing, `bringToDevice` takes over and the caller still gets that function.
 */
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import type { PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import { logPrefixEvent } from '@/app/analytics/click-events';
import { logEvent } from '@/app/analytics/log-event';
import { events } from '@/app/analytics/telemetry/boot/boot-events';
import { deadline } from '@/app/async/deadline';
import { quietly } from '@/app/async/quietly';
import { api } from '@/app/http/api';
import { logger } from '@/app/log/logger';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { getTranslationString } from '@/i18n/translate';
import type { OrderPayment } from '@/payments/orders/order-status';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { incrementSuccessfulTicketCount, recordNegativeExperience } from '@/support/app-review/app-review';
import { isPrebookedBusTier } from '../../buses/premium/premium-routes';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { journeyActions } from '../../journey/journey-slice';
import { goToLiveJourney, goToPasses, showNewTicket } from '../../live/exits';
import { takeWayOut } from '../../live/way-out';
import { getCachedPurchasedPasses } from '../../passes/pass-cache';
import { passTexts } from '../../passes/pass-texts';
import { refreshPasses } from '../../passes/refresh-passes';
import { addJourneyToMMKV } from '../../tickets/offline-tickets';
import { isBeingIssued } from '../../tickets/use-ticket-being-issued';
import { subjectOfLegs } from '../purchase/subject-of-legs';
import { AWAITED_PASSES, bookingsEnded } from '../purchase/ticket-orders-slice';
import { recordBoughtJourney } from '../recents/quick-trips';
import { beginBought } from './begin-bought';
import { bringToDevice } from './bring-ticket';

export const PASS_PURCHASE = 'FRFSPassPurchase';

const TIME_TO_PAYMENT = 'VR_BUS_OTP_FLOW_TIME_FROM_APP_START_TO_PAYMENT_SUCCESS';
/** What was bought is fetched again where it is shown, so nobody waits long for it here. */
const FETCH_LIMIT_MS = 15_000;

/**
 * Undefined for legs other than a bus, and for a bus without a chosen tier.
 */
const busTierOf = ({ legExtraInfo: info }: LegInfo) =>
  info.tag === 'Bus' ? info.contents.selectedServiceTier?.serviceTierType : undefined;

function keepJourney(journey: JourneyInfoResp) {
  dispatch(journeyActions.setJourneyResp({ id: journey.journeyId, payload: journey }));
  addJourneyToMMKV(journey);
  recordBoughtJourney(journey);
}

function logBoughtJourney({ legs }: JourneyInfoResp, amount: number | undefined) {
  const vehicles = legs.map(leg => leg.travelMode).join(',');
  logPrefixEvent('MULTIMODAL_PAYMENT_SUCCESSFUL', 'success', {
    vehicles,
    fulfillmentStatus: 'FulfillmentSucceeded',
    amount: amount?.toString(),
  });
  const tiers = legs.map(busTierOf);
  // One prebooked bus among the legs is enough to count as a shuttle purchase. For other journeys
  // the pending mark stays as it is.
  if (!tiers.some(isPrebookedBusTier)) return;
  logEvent('RP_SHUTTLE_PAYMENT_SUCCESSFUL', { serviceTierType: tiers[0] });
  events.setShuttlePaymentPending(false);
}

/**
 * Stores a booked journey for the ticket screens. Returns the function that shows what was bought. The bank
 * may have confirmed it long after `paidAt`.
 */
export async function collectTickets(
  journeyId: string | undefined,
  amount?: number,
  paidAt?: number,
): Promise<() => void> {
  // Comes before the fetch, so the list of bookings is refreshed even if the journey can't be had
  // or the order names none.
  dispatch(api.util.invalidateTags(['RideBookingListV2Get']));
  const journey =
    journeyId &&
    (await quietly('Error getting journey info: ', () =>
      deadline(FETCH_LIMIT_MS, () => reloadJourney(journeyId)),
    ));
  // Seats that are kept for the rider on other trips can still be paid.
  dispatch(bookingsEnded(journey ? subjectOfLegs(journey.legs) : undefined));
  // Needs only the id, so it also works for a journey that wasn't fetched.
  const showTicket = () => showNewTicket(journeyId);
  if (!journey) {
    if (journeyId) {
      // Where they lead isn't known yet, but the rider may have chosen them on the way.
      takeWayOut(journeyId, undefined, paidAt);
      void bringToDevice(journeyId, { paidAt });
    }
    return showTicket;
  }
  keepJourney(journey);
  beginBought(journey, paidAt);
  // The journey is here but its ticket isn't issued yet, so fetching goes on. `isBegun` says that
  // `beginBought` has already run, unlike in the branch above, where there was no journey to
  // begin.
  if (isBeingIssued(journey)) void bringToDevice(journey.journeyId, { isBegun: true, paidAt });
  logBoughtJourney(journey, amount);
  // Legs on foot or by taxi bring no ticket to show. Walk, Metro, Walk leads to the ticket; Walk,
  // Taxi leads to the live journey, provided that live tracking is enabled.
  const hasTickets = journey.legs.some(({ travelMode }) => travelMode !== 'Walk' && travelMode !== 'Taxi');
  const { enableLiveTracking } = selectAppConfig(store.getState()).flowConfig;
  return hasTickets || !enableLiveTracking ? showTicket : () => goToLiveJourney(journey.journeyId);
}

const activePasses = (passes: readonly PurchasedPassAPIEntity[] = []) =>
  passes.filter(({ status }) => status === 'Active');

/**
 * Says which pass has begun, since the screen that shows it looks the same as before to those who hear it.
 */
function tellBegun(before: readonly PurchasedPassAPIEntity[], now: readonly PurchasedPassAPIEntity[]) {
  // The first active pass whose number wasn't active before. With numbers 1 before and 1 and 2
  // now, it is 2. If the passes couldn't be fetched, `now` is empty and nothing is announced.
  const begun = now.find(({ passNumber }) => !before.some(pass => pass.passNumber === passNumber));
  if (!begun) return;
  const { name, code } = begun.passEntity.passDetails;
  screenReader.announce(`${name ?? code}. ${getTranslationString(passTexts.PassIsActivated)}`);
}

async function collectPass() {
  // Read before the refresh, as only the difference between the two lists tells which pass is new.
  const before = activePasses(getCachedPurchasedPasses()?.data);
  const passes = await quietly('The passes took too long:', () => deadline(FETCH_LIMIT_MS, refreshPasses));
  if (!passes) void bringToDevice(AWAITED_PASSES);
  logEvent('PAYMENT_SUCCESS_BUS_PASS');
  return () => {
    goToPasses();
    tellBegun(before, activePasses(passes));
  };
}

/** Does all that follows from a fulfilled order. Returns the function that shows what was bought. */
export function settleSuccess(
  { domainEntityId }: OrderPayment,
  domainType: string | undefined,
  amount?: number,
  paidAt?: number,
) {
  // These steps don't wait for the fetch, so a purchase counts even if it can't be shown yet. They
  // have no memory of the order: a second call would count it again, so call this once for each.
  logEvent('TICKET_PAYMENT_SUCCESSFUL');
  incrementSuccessfulTicketCount();
  events.end(TIME_TO_PAYMENT, Date.now());
  refsContext.busOtpBookingConfirmedRef.current?.();
  // For anything but a pass, the order's entity id is taken as the id of the journey.
  return domainType === PASS_PURCHASE ? collectPass() : collectTickets(domainEntityId, amount, paidAt);
}

export function settleFailure() {
  logger.logInfo('The order was not fulfilled', 'PaymentSDKFlow');
  logEvent('METRO_TICKET_PAYMENT_FAILED');
  // Has to be asked before the next line clears the mark.
  if (events.isShuttlePaymentPending()) logEvent('RP_SHUTTLE_PAYMENT_FAILURE');
  events.setShuttlePaymentPending(false);
  // Ends the measurement without a time, whereas a success passes the current one.
  events.end(TIME_TO_PAYMENT);
  recordNegativeExperience();
}
