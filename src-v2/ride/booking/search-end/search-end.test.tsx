/*
 * Plays the rider's steps through the rendered app against a mock backend, to check what happens
 * when a search ends, is repeated or has become outdated. Apart from the test of a past ride, each
 * begins with lookUpFares and then changes something: the place of the phone, the clock, the
 * network or the store. The outcome is read from the screens and from the requests sent. Where
 * forgetSent comes before the decisive step, only requests after it count.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { bookedTrip } from '@/api/samples/bookings';
import { wait } from '@/app/async/wait';
import { changeRider } from '@/app/rider/change-rider';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { mockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { devicePosition } from '@/platform/location/device-position';
import { locationAccess } from '@/platform/location/location-access';
import { backend, noNetwork } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { signedInRider } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { lookUpAgain } from '../../lifecycle/booked/look-up-again';
import { changePlace } from '../../search/map/change-place';
import { TripMode } from '../../search/pricing/pricing-item';
import { selectPricingItems, selectSelectedPricingItems } from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';

// Jest gives a test five seconds unless told otherwise, which is little for a walk through the
// whole app.
jest.setTimeout(180_000);
// The pure entry of the testing library doesn't clean up by itself, so the app is unmounted here.
// The remote value is reset after every test, also after one that failed halfway.
afterEach(async () => {
  await cleanupAsync();
  setRemoteValue('app_system_config', '');
});

/**
 * Ends where the fares are on screen and a slide would book. The text of the slider is the sign
 * that they have arrived, and it is checked here so that a test never goes on without them.
 */
async function lookUpFares() {
  await signedInRider();
  await renderApp();
  await rider.press('home_where_are_you_going');
  await rider.type('stop-input-0', 'whitef');
  await rider.press(/^Whitefield$/);
  await rider.press('confirm-pickup');
  expect(await rider.sees(/^Slide to book \w/, 20_000)).toBe(true);
}

/**
 * Needs a search-again button on screen. The five seconds pass before forgetSent, so requests
 * caused by the move itself don't count. A select2 after the press would mean that drivers were
 * asked for the old pickup.
 */
async function searchAgainElsewhere() {
  await rider.turn('leaveForElsewhere');
  await pass(5000);
  backend.forgetSent();
  await rider.press('search-again');
  expect(await rider.sees('confirm-pickup', 20_000)).toBe(true);
  expect(backend.sent('POST /estimate/:id/select2')).toEqual([]);
}

// Both stages have a button with the same test id, so one body serves for both. Going to the stage
// directly saves waiting for a search to fail.
test.each(['SearchErrorStates', 'RetryBoostedSearch'] as const)(
  'who searches again for a driver from somewhere else confirms a pickup there (%s)',
  async stage => {
    await lookUpFares();
    await act(async () => gotoStage(BottomSheetStage[stage], 'test'));
    await searchAgainElsewhere();
  },
);

// Reaches the same button through a real booking, so the search here also has a booking behind it,
// unlike in the test above.
test('and so does who has had a driver, who then cancelled', async () => {
  await lookUpFares();
  await rider.turn('setDriving', true);
  await rider.slide('slide-to-confirm');
  expect(await rider.sees('ride_confirmed_safety', 60_000)).toBe(true);
  await rider.turn('setPhase', 'DRIVER_CANCELLED');
  expect(await rider.sees('search-again', 20_000)).toBe(true);
  await searchAgainElsewhere();
});

// Once the destination is MG Road, the fares looked up for Whitefield no longer fit. The waiting
// sheet may therefore offer neither a boost nor the searched fare, and searching again has to
// bring new fares before the rider can book. The drop of the mock trip shows in the end which
// destination was booked.
test('who has changed their destination, and whose driver gives the ride back, has drivers asked for the new one alone', async () => {
  await lookUpFares();
  await rider.turn('setDriving', true);
  await rider.slide('slide-to-confirm');
  expect(await rider.sees('ride_confirmed_safety', 60_000)).toBe(true);
  await rider.turn('setDriving', false);
  await rider.press('trip_details_edit_drop');
  await rider.type('place-choice-input', 'mg road');
  await rider.press(/^MG Road$/);
  expect(await rider.sees('revised-fare', 10_000)).toBe(true);
  await rider.press('edit_destination_confirm');
  await eventually(() => expect(toasts()).toContain('DestinationUpdated'));

  // This has to come before the driver is replaced, so that no other driver accepts and the search
  // runs until it ends by itself. Hence the long wait for search-again.
  await rider.turn('setNobodyAnswers', true);
  await rider.turn('replaceDriver');
  expect(await rider.sees('looking-for-rides', 20_000)).toBe(true);
  // These fares are for the old destination.
  expect(await rider.sees('looking_for_rides_boost_click')).toBe(false);
  expect(await rider.sees('searched-fare')).toBe(false);
  expect(await rider.sees('search-again', 180_000)).toBe(true);
  expect(await rider.sees(/ @ ₹/)).toBe(false);
  await rider.press('search-again');
  expect(await rider.sees(/^Slide to book \w/, 20_000)).toBe(true);
  await rider.slide('slide-to-confirm');
  expect(await rider.sees('looking-for-rides', 20_000)).toBe(true);
  expect(mockTrip.get().drop).toMatchObject({ title: 'MG Road' });
});

// The cancelled booking is put straight into the store and looked up while the fares of the first
// search are still on screen.
test('who looks at the fares of one trip as their ride for another is cancelled can look for that one', async () => {
  await lookUpFares();
  const id = 'cancelled';
  await act(async () => {
    dispatch(bookingActions.setBookingData({ id, payload: { ...bookedTrip, id } as BookingAPIEntity }));
    lookUpAgain(selectBookingWithId(store.getState(), id));
  });
  // The first request comes from lookUpFares, the second from lookUpAgain.
  await eventually(() => expect(backend.sent('POST /rideSearch')).toHaveLength(2));
  expect(await rider.sees(/^Slide to book \w/, 20_000)).toBe(true);
  // The leading comma skips the body of the first request. The second must name the same
  // destination as the session, where the longitude is called lng and not lon.
  const [, { lat, lon }] = backend.bodies('POST /rideSearch').map(({ contents }) => contents.destination.gps);
  expect(store.getState().session.searchedStops).toMatchObject([{ lat, lng: lon }]);
});

// The slide is tried twice, each time after a move. At first it leads back to the pickup and
// nothing is sent. With the pickup set as a choice it books, and since forgetSent isn't called in
// between, the one request expected at the end covers both tries.
test('fares that the rider takes with them to somewhere else book no driver to where they had been', async () => {
  await lookUpFares();
  await rider.turn('leaveForElsewhere');
  backend.forgetSent();
  await rider.slide('slide-to-confirm');
  await rider.press('confirm-pickup');
  expect(await rider.sees(/^Slide to book \w/, 20_000)).toBe(true);
  expect(backend.sent('POST /estimate/:id/select2')).toEqual([]);

  // A pickup that they have chosen stays where it is.
  await act(async () => dispatch(sessionActions.setSearchedSource(store.getState().session.searchedSource)));
  await rider.turn('leaveForElsewhere');
  await rider.slide('slide-to-confirm');
  await eventually(() => expect(store.getState().session.bottomSheetStage).toBe('LookingForRides'));
  expect(backend.sent('POST /estimate/:id/select2')).toHaveLength(1);
});

// The fares come from a remembered trip here. It has to be cached before the app is rendered, so
// that the home screen can offer it for the press on Old Mill.
test('nor do those of a past ride that they take again', async () => {
  await signedInRider();
  const suggestions = { flowConfig: { locationMemoryConfig: { enabled: false } } };
  setRemoteValue('app_system_config', JSON.stringify({ velkaRombu: { default: suggestions } }));
  const [lat, lng] = [12.9754, 77.6066];
  const place = { subtitle: 'Bangalore', lng, addressComponents: {} };
  // A degree of latitude is about 111 km, so the pickup lies some 55 metres north of the point
  // whose geohash the visit is stored under, and the destination over 3 km away.
  const source = { ...place, title: 'Side Door', lat: lat + 0.0005 };
  const destination = { ...place, title: 'Old Mill', lat: lat + 0.03 };
  const entry = { source, destination, recencyDate: new Date().toISOString(), destGeohash: 'mill' };
  const visits = [{ srcGeoHash: encodeGeoHash(lat, lng, 8), entry }];
  changeRider.cacheVisits({ list: 'recentTrips', visits, now: Date.now() });
  await renderApp();
  await rider.press(/^Old Mill$/);
  await rider.press('confirm-pickup');
  expect(await rider.sees(/^Slide to book \w/, 20_000)).toBe(true);
  // A few steps later, the pickup that they confirmed is still there.
  await act(async () => changePlace('source'));
  // This puts the phone 0.001 degrees of latitude from Side Door, about 111 metres, which must not
  // replace the confirmed pickup.
  await rider.turn('placePhone', { lat: lat - 0.0005, lon: lng });
  await pass(3000);
  await rider.press('searchContinueButton');
  expect(await rider.sees(/^Slide to book \w/, 20_000)).toBe(true);
  expect(store.getState().session.searchedSource).toMatchObject({ title: 'Side Door' });

  // Unlike the short walk before, this move has to send the rider back to the pickup instead of
  // booking.
  await rider.turn('leaveForElsewhere');
  backend.forgetSent();
  await rider.slide('slide-to-confirm');
  expect(await rider.sees('confirm-pickup', 20_000)).toBe(true);
  expect(backend.sent('POST /estimate/:id/select2')).toEqual([]);
});

/**
 * Books right after the phone was taken out, while it looks for its position. Gives
 * what takes the stand-ins away.
 */
async function bookUnlocated(awayMs: number, find: typeof devicePosition.current) {
  // The fares are looked up before the spies are set, so this part still finds its position in the
  // usual way.
  await lookUpFares();
  // Permission and services are reported as given and the watch never calls back, so that find
  // alone decides when a position comes, if at all.
  const spies = [
    jest.spyOn(locationAccess, 'permission').mockResolvedValue('GRANTED'),
    jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(true),
    jest.spyOn(devicePosition, 'watch').mockReturnValue(() => {}),
    jest.spyOn(devicePosition, 'current').mockImplementation(find),
  ];
  // The known place is dropped before the app goes to the background, so that after its return the
  // booking can't rely on it.
  await rider.turn('forgetPlaceOfPhone');
  await act(async () => putAway());
  await pass(awayMs);
  await act(async () => takeUp());
  backend.forgetSent();
  await rider.slide('slide-to-confirm');
  // Restoring is left to the caller, since the spies have to stay in place until the outcome of
  // the slide is known.
  return () => {
    for (const spy of spies) spy.mockRestore();
  };
}

// Finding the position takes two seconds, so the slide comes first. The booking has to hold back
// until then, or a request for the old pickup would go out.
test('who takes their phone out elsewhere and books before it knows where it is confirms a pickup there', async () => {
  const restore = await bookUnlocated(5 * 60_000, async () => {
    await wait(2000);
    const coords = { latitude: 13.03, longitude: 77.6, accuracy: 10, speed: 0 };
    return { coords, timestamp: Date.now() };
  });
  expect(await rider.sees('confirm-pickup', 20_000)).toBe(true);
  expect(backend.sent('POST /estimate/:id/select2')).toEqual([]);
  restore();
});

test('whose phone is locked again before it knows where it is has their ride booked all the same', async () => {
  // This promise never settles, so a request that goes out can't have waited for the position.
  const restore = await bookUnlocated(60_000, () => new Promise(() => {}));
  await pass(1000);
  // Behind a locked phone no timer runs, so this is when the request has to go out.
  await act(async () => putAway());
  await pass(500);
  // Read before the phone is taken up again, so a request sent only after that doesn't count. The
  // spies are removed before the assertion, so that a failure doesn't leave them to later tests.
  const sent = backend.sent('POST /estimate/:id/select2');
  await act(async () => takeUp());
  restore();
  expect(sent).toHaveLength(1);
});

test('a request that got lost isn’t sent again once the rider is elsewhere', async () => {
  await lookUpFares();
  backend.answer('POST /estimate/:id/select2', noNetwork);
  // The late status leaves time to move the rider before the app can learn from it how the lost
  // request fared. The count must then stay at one.
  backend.delay('GET /frontend/flowStatus', 4000);
  await rider.slide('slide-to-confirm');
  await eventually(() => expect(backend.sent('POST /estimate/:id/select2')).toHaveLength(1));
  await rider.turn('leaveForElsewhere');
  expect(await rider.sees('confirm-pickup', 20_000)).toBe(true);
  expect(backend.sent('POST /estimate/:id/select2')).toHaveLength(1);
});

// The clock moves on by 3,600,000 ms, one hour, while the rider stays in place. So the age of the
// fares alone has to keep the old estimate from being selected again.
test('an hour after a search that found no driver, the next one begins with new fares', async () => {
  await lookUpFares();
  await act(async () => gotoStage(BottomSheetStage.SearchErrorStates, 'test'));
  await rider.turn('advanceClock', 3_600_000);
  backend.forgetSent();
  await rider.press('search-again');
  expect(await rider.sees(/^Slide to book \w/, 20_000)).toBe(true);
  expect(backend.sent('POST /estimate/:id/select2')).toEqual([]);
});

test.each(['search-again', 'choose-another-ride'])(
  'after a fixed fare that found no driver, "%s" shows new fares',
  async button => {
    await lookUpFares();

    const state = store.getState();
    const [chosen] = selectSelectedPricingItems(state);
    // All fares of the search become fixed ones and keep their other values, so the selected item
    // is still found by its id.
    const payload = selectPricingItems(state).map(item => ({ ...item, tripMode: TripMode.StaticOffer }));
    // The search is stored under a key that the test doesn't know, so it is found as the one whose
    // items include the chosen one.
    const id = Object.keys(state.search).find(key =>
      selectPricingItems(state, key).some(i => i.id === chosen?.id),
    );
    await act(async () => {
      dispatch(searchActions.setPricingItems({ id, payload }));
      gotoStage(BottomSheetStage.SearchErrorStates, 'test');
    });
    backend.forgetSent();
    await rider.press(button);
    await eventually(() => expect(backend.sent('POST /rideSearch')).toHaveLength(1));
    expect(await rider.sees(/^Slide to book \w/, 20_000)).toBe(true);
    // A confirm request would book the old quote again instead of showing new fares.
    expect(backend.sent('POST /rideSearch/quotes/:id/confirm')).toEqual([]);
  },
);
