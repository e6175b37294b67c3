/*
 * Tests the end of a journey, mostly through the rendered screens against a simulated backend.
 * `open` starts a story and shows its view, `press` acts as the rider, and `kept` tells what the
 * store still holds of the journey. The cases cover sending and retrying ratings, paying the
 * driver, costs and sharing. The last ones call the form, speech and tilt functions directly.
 */
import { screen } from '@testing-library/react-native/pure';
import { finishedTrip } from '@/api/samples/bookings';
import { navigate } from '@/app/routes/navigate';
import { resetIds } from '@/app/session/booking-flow-actions';
import { dispatch, store } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { booked, legBy } from '@/devtools/journey-simulation/sample-legs';
import { sharePicture } from '@/platform/share/share-picture';
import { triggerIfEligible } from '@/support/app-review/app-review';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider, tapTwice } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { formOfStars, journeyItemsOf } from '../feedback/feedback-form';
import { SubAutoJourneysRating } from '../feedback/SubAutoJourneysRating';
import { selectJourneyWithId } from '../journey/journey-selectors';
import { JourneyEnd } from './JourneyEnd';
import { recapOf } from './journey-recap';
import type { JourneySegment } from './journey-segments';
import { MultiTransitFeedbackScreen } from './multi-transit/MultiTransitFeedbackScreen';
import { spokenSummary, TransitSummaryTeravin } from './review/TransitSummaryTeravin';
import { maskTransform, titleTransform, vehicleTransform, wavesTransform } from './tilt';

// Navigation, sharing and the app review are mocked, so the tests can count their calls and
// nothing leaves the app.
jest.mock('@/app/routes/navigate');
jest.mock('@/platform/share/share-picture');
jest.mock('@/support/app-review/app-review');

const journeyId = 'mock-journey-1';
const FEEDBACK = 'POST /multimodal/:id/journeyFeedback';
/**
 * Reads the store afresh at each call, and gives undefined once the journey has been dropped.
 */
const kept = () => selectJourneyWithId(store.getState(), journeyId);

/**
 * The view can be replaced, for instance to open a journey the store doesn't know.
 */
async function open(story: string, view = <JourneyEnd journeyId={journeyId} />) {
  await startStory(story);
  // Cleared after the story has started, so calls made during its setup don't count in the
  // assertions.
  jest.clearAllMocks();
  jest.spyOn(console, 'warn').mockImplementation();
  renderInApp(view);
  await pass(2000);
}

/**
 * Presses one after another, then lets two seconds pass once for all of them.
 */
async function press(...ids: string[]) {
  for (const id of ids) await rider.press(id);
  await pass(2000);
}

// Each row has a story, the form kept after the refusal, and how often the app review is asked for
// in the end. The first story keeps nothing and asks once, after success. The second keeps the
// rating at once and asks at both attempts.
test.each([
  ['journey-complete', undefined, 1],
  ['journey-feedback', { rating: 4 }, 2],
])('%s: a refused rating is told, and a press tries again', async (story, keptForm, questions) => {
  await open(story);
  await rider.turn('setSwitch', 'refuseJourneyRating', true);
  await press('rating-star-4', 'submit-journey-feedback');
  expect(toasts()).toEqual(['JourneyFeedbackNotSent']);
  // A refusal must leave the journey in the store, or there would be nothing left to rate again.
  expect(kept()?.legs.length).toBeGreaterThan(1);
  // Wrapped in arrays because `toMatchObject` takes no bare undefined, which the first row
  // expects.
  expect([kept()?.journeyFeedBack]).toMatchObject([keptForm]);
  expect(triggerIfEligible).toHaveBeenCalledTimes(questions - 1);
  expect(navigate).not.toHaveBeenCalled();

  // Two quick taps must send one request: the two bodies below are the refused one and this one.
  await tapTwice('submit-journey-feedback');
  await pass(2000);
  expect(backend.bodies(FEEDBACK)).toMatchObject([{ rating: 4 }, { rating: 4 }]);
  // Once the rating is accepted the journey is dropped, and the single navigation leads home.
  expect(kept()).toBeUndefined();
  expect(triggerIfEligible).toHaveBeenCalledTimes(questions);
  expect(jest.mocked(navigate).mock.calls).toEqual([['homeTab_homeScreen']]);
});

test('the sheet sends only what was answered, and a second press on a star takes it back', async () => {
  await open('journey-feedback');
  await rider.type('journey-comment', ' Late ');
  // The first press gives four stars and the second takes the fourth back, so 3 is sent. The
  // comment loses its outer spaces, and only the leg with a thumb is listed.
  await press('rating-star-4', 'rating-star-4', 'leg-thumbs-down', 'submit-journey-feedback');
  expect(backend.bodies(FEEDBACK)).toEqual([
    {
      additionalFeedBack: 'Late',
      rating: 3,
      rateTravelMode: [{ isExperienceGood: false, legOrder: expect.any(Number), travelMode: 'Taxi' }],
    },
  ]);
  // Three stars don't ask for an app review, unlike the four in the test above.
  expect(triggerIfEligible).not.toHaveBeenCalled();
});

// The same cash ride must be announced in both designs, while a card payment leaves nothing to
// hand over.
test.each([
  ['journey-complete', 'Cash', true],
  ['journey-feedback', 'Cash', true],
  ['journey-complete', 'Card', false],
])(
  '%s: whose last ride was paid by %s is told to pay its driver: %s',
  async (story, instrumentType, isTold) => {
    await open(story);
    // Copied before reversing, since `reverse` works in place and these legs belong to the store.
    const ride = [...(kept()?.legs ?? [])]
      .reverse()
      .find(({ travelMode }) => travelMode !== 'Walk')?.legExtraInfo;
    // Stops with a clear message if the story changes, and narrows the type for the lines below.
    if (ride?.tag !== 'Taxi') throw new Error('The journey ends with no ride');
    const bookingId = ride.contents.bookingId ?? '';
    const [rideEndTime, paymentInstrument] = [new Date().toISOString(), { instrumentType }];
    const payload = { ...finishedTrip, id: bookingId, rideEndTime, paymentInstrument } as never;
    await settled(
      Promise.resolve().then(() => {
        // The finished booking goes into the store before its id is reset. `PayDriver` needs both:
        // a completed booking, and an id among the rides just left.
        dispatch(bookingActions.setBookingData({ id: bookingId, payload }));
        resetIds(bookingId);
      }),
    );
    await pass(500);
    expect(await rider.sees('pay-driver')).toBe(isTold);
  },
);

test('a ride that the rider skipped isn’t rated', async () => {
  await open('journey-feedback');
  const legs = kept()?.legs ?? [];
  // A taxi leg without a booking id stands for a skipped ride. The copies leave the store's legs
  // untouched.
  const skipped = legs.map(leg =>
    leg.legExtraInfo.tag === 'Taxi'
      ? {
          ...leg,
          legExtraInfo: {
            ...leg.legExtraInfo,
            contents: { ...leg.legExtraInfo.contents, bookingId: undefined },
          },
        }
      : leg,
  );
  const modesOf = (rated: typeof legs) => journeyItemsOf(rated).map(({ transitMode }) => transitMode);
  expect(modesOf(legs)).toContain('auto');
  // The other modes must remain, in their old order.
  expect(modesOf(skipped)).toEqual(modesOf(legs).filter(mode => mode !== 'auto'));
});

test('the sum and the rows tell what stays paid: not for a skipped auto, a ride on a pass or a refund', async () => {
  const price = (amount: number) => ({ amount, currency: 'INR' as const });
  // Builds a finished bus leg with an estimate of 20. Without `totalFare` it has just that
  // estimate, which must not be taken for money paid.
  const bus = (order: number, status: string, contents: object, totalFare?: number) =>
    legBy(
      'Bus',
      order,
      {
        originStop: {},
        destinationStop: {},
        trackingStatus: 'Finished',
        alternateShortNames: [],
        ...contents,
      },
      {
        bookingStatus: booked(status),
        estimatedMinFare: price(20),
        totalFare: totalFare === undefined ? undefined : price(totalFare),
      },
    );
  // The first bus keeps its 35, and the cancelled one keeps 35 − 30 = 5 after its refund. The
  // pending bus and the taxi without a booking have nothing but estimates, 20 and 67, and add
  // nothing. The sum is 40.
  const legs = [
    bus(0, 'FRFSTicket USED', {}, 35),
    bus(1, 'FRFSBooking CANCELLED', { refund: { status: 'SUCCESS', amount: 30 } }, 35),
    bus(2, 'Initial BOOKING_PENDING', {}),
    legBy(
      'Taxi',
      3,
      { origin: {}, destination: { address: {} }, trackingStatus: 'Finished' },
      { estimatedMaxFare: price(67) },
    ),
  ];
  const journey = { data: { legs } as never, isError: false, isFetching: false, refetch: jest.fn() };
  renderInApp(<MultiTransitFeedbackScreen journeyId={journeyId} journey={journey} dispatch={jest.fn()} />);
  await pass(500);
  // Collects the amounts and the two status words in screen order, so a wrong row shows up as well
  // as a wrong sum.
  const told = screen.getAllByText(/₹|^Skipped$|^Cancelled$/).map(({ props }) => props.children);
  expect(told).toEqual(['₹35', 'Cancelled', '₹5', 'Skipped', '₹40']);

  const { journeyLegs, ...recap } = recapOf({ legs }, () => undefined);
  // A skipped leg may still carry an estimate as its cost, so it is compared as false.
  const costs = journeyLegs.map(({ cost, isSkipped }) => !isSkipped && cost);
  expect([...costs, recap.totalJourneyCost]).toEqual([35, 5, false, false, 40]);
});

test('without a connection the sheet’s skip says so, and the close button still leads home', async () => {
  await open('journey-feedback');
  // The skip depends on this call. Without a network it must show a toast and stay on the screen.
  backend.answer('POST /frontend/notifyEvent', noNetwork);
  await press('skip-to-home');
  expect(toasts()).toContain('UnabletoperformtheactionPleasetryagain');
  expect(navigate).not.toHaveBeenCalled();
  await press('close-screen');
  expect(navigate).toHaveBeenCalledWith('homeTab_homeScreen');
});

test('a journey that can’t be loaded is thanked for and can be rated', async () => {
  // No journey has this id, so the fallback card appears, without a ticket button.
  await open('journey-complete', <JourneyEnd journeyId="unknown" />);
  expect(await rider.shown()).toContain('fallback-highlight-card');
  expect(await rider.shown()).not.toContain('show-ticket');
  await press('rating-star-2', 'submit-journey-feedback');
  // With no legs known, the stars are sent with an empty list of modes.
  expect(backend.bodies(FEEDBACK)).toEqual([{ rating: 2, rateTravelMode: [] }]);
});

test('a card whose capture failed can be shared again', async () => {
  await open('journey-complete');
  // The first capture fails and later ones succeed. Two calls prove that the button was released
  // after the failure.
  jest.mocked(sharePicture).mockRejectedValueOnce(new Error('No picture')).mockResolvedValue();
  await press('share-with-friends-button');
  await press('share-with-friends-button');
  expect(sharePicture).toHaveBeenCalledTimes(2);
  expect(jest.mocked(sharePicture).mock.lastCall?.[0].message).toMatch(
    /\n\nDownload Velka Rombu from \nhttps:/,
  );
});

test('a taxi leg’s thumbs are thanked for only once they have arrived', async () => {
  await open('journey-feedback', <SubAutoJourneysRating journeyId={journeyId} legOrder={2} />);
  // The answers are used in turn: the first press is refused, the second accepted.
  backend.answer(FEEDBACK, refusal(), { result: 'Success' });
  await press('taxi-leg-thumbs-up');
  expect(screen.queryByText(/Thanks/)).toBeNull();
  await press('taxi-leg-thumbs-up');
  expect(screen.queryByText(/Thanks/)).not.toBeNull();
  // The accepted thumb is also kept with the journey in the store.
  expect(kept()?.journeyFeedBack?.rateTravelMode).toEqual([
    { isExperienceGood: true, legOrder: 2, travelMode: 'Taxi' },
  ]);
});

// The boundary lies between these two: 2 stars mark each leg as bad, 3 as good.
test.each([
  [2, false],
  [3, true],
])('%i stars: every leg was good is %s', (rating, isExperienceGood) => {
  expect(formOfStars(rating, '', [{ order: 1, travelMode: 'Bus' }]).rateTravelMode).toEqual([
    { isExperienceGood, legOrder: 1, travelMode: 'Bus', rating },
  ]);
});

test('a ride on a pass says so in place of a fare', () => {
  // The cost of 0 alone would look like a free ride; the pass flag is what brings up the word.
  const onPass = { type: 'bus', cost: 0, costWithQuantity: 0, hasApplicablePasses: true, legOrder: 0 };
  renderInApp(<TransitSummaryTeravin type="alternate-colored" journey={[onPass as JourneySegment]} />);
  expect(screen.queryByText('Pass')).not.toBeNull();
});

test('the legs are read out in one sentence', () => {
  // With the bus and the train these make 23 legs, enough to reach 11th to 13th, which break the
  // st, nd, rd pattern, and 21st to 23rd, which follow it again.
  const walks = Array.from({ length: 21 }, () => ({ type: 'walk', routeCode: null }) as const);
  const spoken = spokenSummary([
    { type: 'bus', routeCode: '21G' },
    { type: 'train', routeCode: 'S1' },
    ...walks,
  ]);
  expect(spoken).toMatch(/^Transit summary, 1st leg bus number 21G, 2nd leg train S1, 3rd leg walk, 4th/);
  expect(spoken).toMatch(/11th.*12th.*13th.*21st.*22nd.*23rd/);
});

// An undefined reading stands for no tilt known yet. Rows name just the properties that matter to
// them.
test.each([
  [wavesTransform, undefined, { translateX: 0, scale: 1 }],
  [wavesTransform, 0.005, { translateX: 0, scale: 1.2 }],
  [wavesTransform, 0.3, { translateX: -35 }],
  [titleTransform, -0.35, { translateY: 15, scale: 1.15 }],
  [maskTransform, -0.1, { translateY: 135, rotate: '-2deg' }],
  [maskTransform, 0.3, { rotate: '0deg' }],
  [vehicleTransform, -0.1, { translateX: -4, scaleX: -1 }],
])('%p at a tilt of %p', (transform, reading, expected) => {
  // A transform is a list of objects with one property each. Merging them into one lets the match
  // ignore order and extra properties.
  expect(Object.assign({}, ...transform(reading))).toMatchObject(expected);
});
