/*
 * Gives the fault runner a walk through the chat and the trip's changes, with a sign to look for
 * after each step and a closing comparison of screen and backend. The steps build on one ride, and
 * the dragged pickup is kept here for that comparison. Steps that open a sheet or screen first
 * look at what is already showing, so they can go on from where a failed try stopped.
 */
import assert from 'node:assert';
import { everyCallFailsOnce } from '@/testing/every-call-fails-once';
import { contactSteps } from '@/testing/ways/chat-way';
import type { Rider, Step } from '@/testing/ways/way';

// Stands in for the phone's picker and gives a fixed picture. Its path is never read, because
// formPartOf is replaced as well.
jest.mock('@/platform/photos/photo-picker', () => ({
  photoPicker: {
    pick: async () => ({ uri: 'file:///gate.jpg', fileName: 'gate.jpg', contentType: 'image/jpeg' }),
  },
}));
jest.mock('@/platform/files/form-part', () => ({ formPartOf: async () => new Blob(['jpeg']) }));

/**
 * Lives outside the app's modules, so it outlasts their reloading. A later drag overwrites it.
 */
let newPickup: { latitude: number; longitude: number } | undefined;

/** Each walk loads the app anew, so its modules are imported when they are needed. */
async function dragPickup() {
  // The pure entry doesn't clean up by itself after a test.
  const { act } = await import('@testing-library/react-native/pure');
  const { dispatch } = await import('@/app/store/store');
  const { setCurrentRegion } = await import('@/maps/map-slice');
  const { mockTrip } = await import('@/devtools/mock-backend/ride/mock-trip');
  const { pass } = await import('@/testing/time');
  // The map comes to rest at the booked pickup first.
  await pass(1000);
  const { lat, lon } = mockTrip.get().pickup;
  newPickup = { latitude: lat + 0.0005, longitude: lon + 0.0005 };
  const settled = { region: newPickup, isGesture: true };
  await act(async () => void dispatch(setCurrentRegion({ id: 'MapEditPickup', payload: settled })));
}

const changeSteps: Step[] = [
  {
    name: 'another ride type',
    async go(rider) {
      // The sheet may still be open from an earlier try; pressing its opener is then skipped.
      if (!(await rider.sees('change-tier'))) await rider.press('service-tier-btn');
      await rider.press('estimate_SUV');
      await rider.press('confirm-tier');
    },
    seen: /Ertiga|Innova/,
  },
  {
    name: 'the pickup’s circle',
    go: rider => rider.press('trip_details_edit_pickup'),
    seen: 'edit_pickup_confirm',
  },
  {
    name: 'another pickup',
    before: dragPickup,
    go: rider => rider.press('edit_pickup_confirm'),
    seen: /^Pickup updated$/,
  },
  {
    name: 'another destination',
    async go(rider) {
      // Takes up the edit at its furthest point: confirm if the fare is showing, search if the
      // list is open, and otherwise open the list first.
      if (await rider.sees('edit_destination_confirm')) return rider.press('edit_destination_confirm');
      if (!(await rider.sees('edit-destination'))) await rider.press('trip_details_edit_drop');
      await rider.type('place-choice-input', 'whitef');
      return rider.press(/^Whitefield$/);
    },
    seen: /^Destination updated$/,
  },
  {
    name: 'a better driver',
    async go(rider) {
      if (await rider.sees('better-driver-search')) await rider.press('better-driver-search');
    },
    seen: 'better-driver-swap-banner',
  },
];

async function showsWhatTheBackendHolds(rider: Rider) {
  const { screen, within } = await import('@testing-library/react-native/pure');
  const { currentBooking } = await import('@/devtools/mock-backend/ride/routes/booking-routes');
  const { mockTrip } = await import('@/devtools/mock-backend/ride/mock-trip');
  const { getPlaceArea } = await import('@/places/addresses/location-transforms');
  const { pickup, drop, edits, tierTypes } = mockTrip.get();
  // One edit each and a single SUV entry show that repeated tries changed the trip only once.
  assert.deepEqual([edits, tierTypes, pickup.lat], [{ pickup: 1, drop: 1 }, ['SUV'], newPickup?.latitude]);
  assert(await rider.sees('booked-fare', 30_000));
  // getByText throws when nothing matches, so each call is a check in itself.
  const shows = (testId: string, text: string) => within(screen.getByTestId(testId)).getByText(text);
  shows('trip-pickup', getPlaceArea(pickup as object));
  shows('trip-drop', getPlaceArea(drop as object));
  shows('service-tier-btn', 'SUV');
  // Indian grouping applies: 123456 reads ₹1,23,456.
  shows('booked-fare', `₹${(await currentBooking()).estimatedTotalFare.toLocaleString('en-IN')}`);
}

everyCallFailsOnce({
  name: 'chat and every change of the trip',
  story: 'driver-on-the-way',
  steps: [
    { name: 'the ride', before: rider => rider.turn('setDriving', false), seen: 'driver-card' },
    ...contactSteps,
    ...changeSteps,
  ],
  atEnd: showsWhatTheBackendHolds,
});
