/*
 * Tests the ride checks from the choice of a banner up to whole conversations with the rider. A
 * table feeds `getRideChecksBannerConfig` directly. The other tests play a story on a mock
 * backend, render the alerts and banners or the whole app, press what the rider would press, and
 * then look at the screen, the store, the storage or the requests sent. Time moves on through
 * `pass`, so delayed steps show up only after it.
 */
import { act } from '@testing-library/react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { hasPendingRequests } from '@/app/http/connection/pending-requests';
import { readPush } from '@/app/push/push-message';
import { changeRider } from '@/app/rider/change-rider';
import { selectActiveBookingIds, selectBookingId } from '@/app/rider/user-selectors';
import { RideChecksType } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { getJsonItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { blankFlags, type RideChecks } from '@/booking/store/booking-record';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { configManager } from '@/config/remote/config-manager';
import { scenarioEngine } from '@/devtools/mock-backend/scenario-engine';
import { sosActions } from '@/safety/sos/sos-slice';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { takeRidePush } from '../../lifecycle/updates/ride-pushes';
import { type BannerFacts, getRideChecksBannerConfig } from './banners/choose-banner';
import { RideCheckBanner } from './banners/RideCheckBanner';
import '@/support/issues/issue-endpoints';
import { RideCheckAlerts } from './RideCheckAlerts';

const { None, Acknowledged, AcVehicle, RideDeviation, OtpRideExpired } = RideChecksType;
/**
 * A ride whose checks are all still open. The values are plain numbers instead of enum members, so
 * a renumbered `RideChecksType` can make the rows below fail.
 */
const pending: RideChecks = {
  acVehicle: 7,
  toll: 4,
  parking: 3,
  tollAndParking: 11,
  driverDemandExtra: 6,
  vehicleCleanliness: 8,
};
/**
 * With the charges out of the way, the banners that come after them in the order of the rules can
 * be reached.
 */
const noCharges: RideChecks = { ...pending, toll: None, parking: None, tollAndParking: None };
/**
 * Not on board yet. The variant has to count as a cab, or the toll row for a waiting ride would
 * find nothing.
 */
const waiting = { status: 'NEW', vehicleVariant: 'SEDAN' };

// Each row names the expected banner and the facts that differ from the usual ride in Delhi. The
// two Bangalore rows with a waiting ride show `asksEarly` at work: without it the demand banner
// must wait for the start and the toll and parking banner wins, with it the demand comes first.
test.each<[string | undefined, Partial<BannerFacts>]>([
  ['driverDemandExtraBanner', { city: 'bangalore' }],
  ['tollAndParkingIncludedBanner', { city: 'bangalore', ride: waiting }],
  ['driverDemandExtraBanner', { city: 'bangalore', ride: waiting, asksEarly: true }],
  [
    'driverDemandExtraConfirmationBanner',
    {
      city: 'bangalore',
      flags: { ...blankFlags(), hasExtraFareBannerBeenShown: true, extraFareFirstBannerResponse: 'Yes' },
    },
  ],
  [undefined, { city: 'bangalore', ride: { ...waiting, status: 'COMPLETED' }, isOver: true }],
  ['tollIncludedBanner', { checks: { ...pending, tollAndParking: None } }],
  ['acPreferenceBanner', { checks: noCharges }],
  [undefined, { checks: noCharges, flags: { ...blankFlags(), hasAcBannerBeenShown: true } }],
  ['vehicleCleanlinessBanner', { checks: { ...noCharges, acVehicle: Acknowledged } }],
  [undefined, { city: 'kochi', checks: { ...noCharges, acVehicle: Acknowledged } }],
  [undefined, { ride: { status: 'INPROGRESS', vehicleVariant: 'AUTO_RICKSHAW' } }],
])('the banner is %s for %j', (banner, facts) => {
  // A row's facts are spread over these one level deep. A row that sets `checks`, `flags` or
  // `ride` therefore has to give the whole object.
  const usual = {
    checks: pending,
    flags: blankFlags(),
    asksEarly: false,
    city: 'delhi',
    ride: { ...waiting, status: 'INPROGRESS' },
  };
  expect(
    getRideChecksBannerConfig({ ...usual, config: configManager.getBannerPopupsConfig(), ...facts }),
  ).toBe(banner);
});

/**
 * Puts a rider into a ride under way, with alerts and banners on screen together because both work
 * on the same checks. Returns the booking's id.
 */
async function onBoard() {
  await startStory('ride-checks');
  // The city decides which banners may appear. The tests below need the question about extra fare,
  // which Bangalore shows and Delhi doesn't.
  dispatch(sessionActions.setOperatingCity('bangalore'));
  const bookingId = scenarioEngine.getState().bookingId ?? '';
  // The booking is fetched before rendering, so the components find it in the store from the
  // start.
  await settled(dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId)));
  renderInApp(
    <>
      <RideCheckAlerts bookingId={bookingId} />
      <RideCheckBanner bookingId={bookingId} />
    </>,
  );
  return bookingId;
}

test('each chain answers the check that it began with, and a report waits for the network', async () => {
  const bookingId = await onBoard();
  // Reads the device's storage instead of the store, which shows that an answer has really been
  // kept.
  const stored = () => getJsonItem<Record<string, RideChecks>>('RIDE_CHECKS', {})[bookingId];
  // The pattern is anchored so that longer texts containing the word don't match.
  await rider.press(/^No$/);
  // After a "No" the chain about extra fare ends without another tap. This gives it the time to do
  // so.
  await pass(5000);
  // The chain has closed its own check and left the AC check open for the next banner.
  expect(stored()).toMatchObject({ driverDemandExtra: Acknowledged, acVehicle: AcVehicle });
  await rider.press(/Got it/);
  // One tap on the combined banner settles both charges, since its kind covers the toll and the
  // parking field.
  expect(stored()).toMatchObject({ toll: Acknowledged, parking: Acknowledged });

  backend.answer('POST /issue', noNetwork);
  // The presses run one after another because each answer brings up the next question. The first
  // "Yes" is undone and given again, which must not lead to two reports.
  for (const answer of [/^No$/, /^Yes$/, /Undo/, /^Yes$/, /Okay/]) await rider.press(answer);
  // The check counts as answered and the banner is gone although the report hasn't got through.
  // The report is what still waits.
  expect([stored()?.acVehicle, await rider.sees('ride-check-banner'), hasPendingRequests()]).toEqual([
    Acknowledged,
    false,
    true,
  ]);
  // Forgets the failed attempts, so that the count below covers only what is sent once the network
  // is back.
  backend.forgetSent();
  backend.answer('POST /issue');
  await pass(30_000);
  // `toMatchObject` also compares the length of an array, so this proves that exactly one report
  // went out.
  expect(backend.bodies('POST /issue')).toMatchObject([
    { description: 'I have an AC related Issue in my ride', createTicket: true },
  ]);
});

test('who is asked for more reads what they have to pay, also once the ride is over', async () => {
  const bookingId = await onBoard();
  await rider.press(/^Yes$/);
  expect(await rider.sees(/^You pay only the fare in the app, now ₹\d+$/)).toBe(true);
  // The phase changes on the mock backend. Fetching the booking again brings the new status into
  // the store.
  turn('setPhase', 'RIDE_COMPLETED');
  await settled(dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId)));
  await pass(100);
  expect(await rider.sees(/^You pay ₹\d+, no more$/)).toBe(true);
});

test('who has read that tolls are paid to the driver isn’t told to pay nothing else', async () => {
  const bookingId = await onBoard();
  const booking = selectBookingDetailsWithId(store.getState(), bookingId);
  // A scheduled booking whose fare has no toll line is the case in which tolls are paid to the
  // driver.
  const payload = { ...booking, isScheduled: true, estimatedFareBreakup: [] } as BookingAPIEntity;
  act(() => void dispatch(bookingActions.setBookingData({ id: bookingId, payload })));
  await rider.press(/^Yes$/);
  expect(await rider.sees(/^The fare is ₹\d+\. Only tolls and parking come on top/)).toBe(true);
});

test('a toll that comes with a changed destination is checked, too', async () => {
  const bookingId = await onBoard();
  const checks = () => store.getState().booking[bookingId]?.rideChecks;
  // Replaces the lines of the fare and keeps the rest of the booking. The check looks at the
  // descriptions alone, so the lines need no amounts.
  const changeFare = (...titles: string[]) => {
    const booking = selectBookingDetailsWithId(store.getState(), bookingId);
    const estimatedFareBreakup = titles.map(description => ({ description }));
    const payload = { ...booking, estimatedFareBreakup } as unknown as BookingAPIEntity;
    // `settled` waits for a promise, while this dispatch is synchronous. Wrapping it makes the
    // dispatch part of what is waited for.
    return settled(
      Promise.resolve().then(() => dispatch(bookingActions.setBookingData({ id: bookingId, payload }))),
    );
  };
  // The toll line has to go first. With it still in the fare, the `None` set next would at once be
  // taken for a newly added charge.
  await changeFare('BASE_FARE');
  await settled(
    Promise.resolve().then(() =>
      dispatch(bookingActions.setRideChecks({ id: bookingId, payload: noCharges })),
    ),
  );
  await pass(500);
  expect(checks()?.toll).toBe(None);
  await changeFare('BASE_FARE', 'TOLL_CHARGES');
  await pass(500);
  // Only the toll turns from `None` into an open check. Parking has no line in the new fare and
  // stays as it was.
  expect(checks()).toMatchObject({ toll: RideChecksType.TollIncluded, parking: None });
});

test('a check of the fare never replaces an alert', async () => {
  const bookingId = await onBoard();
  await rider.turn('setCalm', true);
  // The alert must be up before the checks change, because the test is about a fare check arriving
  // while an alert is shown.
  await settled(Promise.resolve().then(() => dispatch(sessionActions.setRideCheckType(RideDeviation))));
  await settled(
    Promise.resolve().then(() =>
      dispatch(bookingActions.setRideChecks({ id: bookingId, payload: { ...pending, acVehicle: None } })),
    ),
  );
  expect(await rider.sees(/left its route/)).toBe(true);
  // Nothing follows the dismissed alert: during a ride `dueRideCheck` can name only the AC check,
  // and that was set to `None` above.
  await rider.press('safety_modal_primary_action');
  expect(await rider.sees('safety-alert')).toBe(false);
});

test('nobody is asked whether they feel safe once they have raised an SOS, or the ride is over', async () => {
  const bookingId = await onBoard();
  await rider.turn('setCalm', true);
  // Waits before looking, so that a "false" means the alert stayed away and not that it was still
  // to come.
  const asks = async () => {
    await pass(500);
    return rider.sees('safety-alert');
  };
  act(() => void dispatch(sessionActions.setRideCheckType(RideDeviation)));
  expect(await asks()).toBe(true);
  const { rideId } = scenarioEngine.getState();
  // Ride and SOS id are set in one `act`, so the components don't render with just one of them.
  act(() => {
    dispatch(
      sosActions.setSosRide({
        bookingId,
        rideId: rideId ?? undefined,
        isRideEnded: false,
        passenger: 'rider',
      }),
    );
    dispatch(sosActions.setSosId('sos-1'));
  });
  expect(await asks()).toBe(false);
  act(() => void dispatch(sosActions.sosEnded()));
  // Ending the SOS doesn't bring the old question back. It takes a new deviation, as below, to ask
  // again.
  expect(await asks()).toBe(false);
  act(() => void dispatch(sessionActions.setRideCheckType(RideDeviation)));
  expect(await asks()).toBe(true);
  turn('setPhase', 'RIDE_COMPLETED');
  await settled(dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId)));
  expect(await asks()).toBe(false);
});

test('an alert stays with its ride: another one is neither asked about it nor cancelled for it', async () => {
  const bookingId = await onBoard();
  await rider.turn('setCalm', true);
  // Two bookings are active at once, while the rendered alerts belong to the first.
  for (const payload of [bookingId, 'friends']) changeRider.addActiveBookingIds(payload);
  const alarm = (entity_ids: string) => readPush({ notification_type: 'SAFETY_ALERT_DEVIATION', entity_ids });
  const front = () => selectBookingId(store.getState());
  await settled(takeRidePush(bookingId, alarm('friends')));
  await pass(500);
  // The alarm brings its own ride to the front, and the alerts of the other ride stay silent.
  expect([await rider.sees('safety-alert'), front()]).toEqual([false, 'friends']);
  await settled(takeRidePush(bookingId, alarm(bookingId)));
  await pass(500);
  expect([await rider.sees(/left its route/), front()]).toEqual([true, bookingId]);

  // The second argument ties the alert to a booking. Removing the other booking must leave it
  // alone, and removing this one must clear it.
  dispatch(sessionActions.setRideCheckType(OtpRideExpired, bookingId));
  changeRider.removeActiveBookingId('friends');
  expect(store.getState().session.rideChecksType).toBe(OtpRideExpired);
  changeRider.removeActiveBookingId(bookingId);
  expect(store.getState().session.rideChecksType).toBe(None);
});

test('a rider whose expired code can’t be cancelled isn’t held by it: the ride stays, and so does the way home', async () => {
  await startStory('ride-zone');
  const bookingId = scenarioEngine.getState().bookingId ?? '';
  const cancels = 'POST /rideBooking/:id/cancel';
  // The answers are used in turn: a plain refusal, a lost connection, and then a cancel that finds
  // the booking already cancelled. The last stands for a request that did go through although its
  // reply never arrived.
  backend.answer(cancels, refusal(), noNetwork, () => {
    scenarioEngine.setState('RIDER_CANCELLED');
    return refusal(400, 'BOOKING_INVALID_STATUS');
  });
  turn('setDriving', false);
  // Moves the mock clock on by 61 minutes, which the test relies on to make the code expire.
  turn('advanceClock', 61 * 60_000);
  // The whole app is needed here, since the home tab and the pill that leads back to the ride lie
  // outside the ride's own components.
  await renderApp();

  expect(await rider.sees(/code has expired/, 20_000)).toBe(true);
  await rider.press('safety_modal_primary_action');
  await pass(2000);
  expect(toasts()).toContain('ExpiredBookingNotCancelled');
  // After the refusal the alert lets go of the rider and the home tab can be reached, yet the
  // booking is still active.
  expect([await rider.sees('safety-alert'), await rider.sees('tab-HomeTab')]).toEqual([false, true]);
  expect(selectActiveBookingIds(store.getState())).toEqual([bookingId]);

  // Going back to the ride brings up the alert again, so the rider can try a second time.
  await rider.press('active-ride-pill');
  await rider.press('safety_modal_primary_action');
  await pass(500);
  expect(toasts().at(-1)).toBe('CheckingWhetherItWentThrough');
  await pass(3000);
  // The repeated cancel was refused because of the booking's status, and that counts as success:
  // the ride is dropped.
  expect([selectActiveBookingIds(store.getState()), await rider.sees('safety-alert')]).toEqual([[], false]);
  expect(store.getState().session.toastProps.visible).toBe(false);
});
