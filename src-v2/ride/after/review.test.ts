/*
 * Checks what happens once a ride is over: how feedback is put together and sent, which banners
 * stand beside the stars, and where `finishRide` leads the rider. Most of it works on the real
 * store and storage with a fake backend, while navigation is replaced by a list of opened screens.
 * Store, storage and that list are shared by the tests, so many of them first reset the parts they
 * depend on.
 */
import { act } from '@testing-library/react-native';
import { riderProfile } from '@/api/samples/account';
import { setToken } from '@/app/rider/auth-slice';
import { selectReferralAmountToCollect } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { navigationRef } from '@/app/routes/navigation-ref';
import { sessionActions } from '@/app/session/session-slice';
import { deleteItem, getStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { selectRideWithId } from '@/booking/ride-selectors';
import { rideActions } from '@/booking/ride-slice';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { useAvailableOffers } from '@/offers/available/use-available-offers';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass, settled } from '@/testing/time';
import { legRideBegan } from '../journey-leg';
import { buildFeedbackArray } from './feedback/feedback-answers';
import { sortFeedbackQuestions } from './feedback/use-feedback-form';
import { finishRide } from './finish/finish-ride';
import { askWhetherFirstRide } from './finish/first-ride';
import { submitRating } from './finish/submit-rating';
import { pickReviewBanners } from './stars/review-banners';
import { useRideRating } from './use-ride-rating';

// Jest lifts this call above the imports and lets the factory use outside variables whose names
// begin with `mock`. The list is read only when a screen is opened, by which time the line below
// has run.
jest.mock('@/app/routes/navigate', () => ({ navigate: (screen: string) => mockOpened.push(screen) }));
const mockOpened: string[] = [];
// Keeps the listener for each subject instead of waiting for another tab, so that a test can call
// it directly. The rest of the module stays real.
jest.mock('@/platform/storage/other-tabs', () => {
  const heard: Record<string, unknown> = {};
  const hearOtherTabs = (about: string, listener: unknown) => {
    heard[about] = listener;
  };
  return { ...jest.requireActual('@/platform/storage/other-tabs'), heard, hearOtherTabs };
});

const badge = (id: string, questionId: string) => ({ id, question: id, questionId });

// The answers A1, B1, A2 become two entries: A with A1 and A2, then B with B1. A question takes
// its place from its first chosen answer.
test('answers go out by question, in the order in which they were chosen', () => {
  const chosen = [badge('A1', 'A'), badge('B1', 'B'), badge('A2', 'A'), badge('', 'C'), badge('D1', '')];
  expect(buildFeedbackArray(chosen)).toEqual([
    { questionId: 'A', answer: ['A1', 'A2'] },
    { questionId: 'B', answer: ['B1'] },
  ]);
  expect(buildFeedbackArray([])).toEqual([]);
});

test('questions about other things come last, in whichever language they say so', () => {
  const question = (text: string, translation = '') => ({
    question: text,
    questionId: text,
    badges: [],
    questionTranslations: [{ language: 'ENGLISH' as const, translation }],
  });
  // "Etwas" is recognised by its English translation, not by its own text. Within both groups the
  // order asked is kept: Driver before Car, Other before Etwas.
  const asked = [question('Other'), question('Etwas', 'Another matter'), question('Driver'), question('Car')];
  expect(sortFeedbackQuestions(asked).map(({ questionId }) => questionId)).toEqual([
    ...['Driver', 'Car', 'Other', 'Etwas'],
  ]);
});

test('what a ride may have earned is asked for again once it is over', async () => {
  await signedInRider();
  // The hook stays mounted during the test, so there is a user of the offers for whom they are
  // fetched again. The calls made on mounting are counted first, and finishing the ride must add
  // exactly one.
  renderHookInApp(useAvailableOffers);
  await pass(1000);
  const OFFERS = 'GET /offers/list/v2';
  const before = backend.calls(OFFERS).length;
  act(() => finishRide('ride-1'));
  await pass(1000);
  expect(backend.calls(OFFERS).length).toBe(before + 1);
});

// The walk is independent of the other banners, which share one place: cashback goes before a tip,
// and a tip before an ad. Any banner brings the stars down from 48 to 42.
test.each([
  [{}, false, null, 48],
  [{ hasWalk: true }, true, null, 42],
  [{ hasCashback: true, hasTip: true, hasAd: true }, false, 'cashback', 42],
  [{ hasWalk: true, hasTip: true, hasAd: true }, true, 'tip', 42],
  [{ hasAd: true }, false, 'ad', 42],
])('beside the stars with %j', (sources, showWalk, secondary, starSize) => {
  expect(pickReviewBanners(sources)).toEqual({ showWalk, secondary, starSize });
});

describe('a rating', () => {
  const RATE = 'POST /feedback/rateRide';
  beforeEach(async () => {
    await signedInRider();
    backend.answer(RATE, {});
  });
  const rate = (id: string) => renderHookInApp(() => useRideRating(id)).result;
  // Reads the queue of unsent requests straight from storage; a missing entry counts as an empty
  // queue.
  const pending = () => JSON.parse(getStringItem('PENDING_REQUESTS') ?? '[]');

  test('holds stars, answers, comment and the favourite, which counts once it is sent', async () => {
    const review = rate('ride-1');
    act(() => {
      review.current.ratingSetters.onRateRide(2);
      review.current.ratingSetters.onSetSubmitApiData([badge('rude', 'driver')]);
    });
    // Going from 2 to 5 stars drops the answer "rude", since it belonged to the questions for 2
    // stars.
    act(() => review.current.ratingSetters.onRateRide(5));
    expect(review.current.ratingProps.submitApiData).toEqual([]);
    act(() => {
      review.current.ratingSetters.onSetSubmitApiData([badge('polite', 'ride')]);
      review.current.ratingSetters.onSetFeedback('Calm');
      review.current.ratingSetters.onSetInitiallyFavorite(true);
    });
    // `initiallyFavorite` holds the choice made on the review, and `isFavorite` what counts for
    // the ride. They differ until the rating is sent, when the choice is copied over.
    expect(review.current.ratingProps).toMatchObject({ isFavorite: false, initiallyFavorite: true });

    await act(() => submitRating('ride-1', review.current.ratingProps.initiallyFavorite));
    expect(backend.bodies(RATE)).toEqual([
      {
        rideId: 'ride-1',
        rating: 5,
        feedbackDetails: 'Calm',
        shouldFavDriver: true,
        feedbackAnswers: [{ questionId: 'ride', answer: ['polite'] }],
      },
    ]);
    expect(review.current.ratingProps).toMatchObject({ isFavorite: true, initiallyFavorite: true });

    // With few stars there is no heart to press, so the driver stays what they were.
    for (const isFavourite of [true, false]) {
      // Each round sets the two flags against each other and then gives one star. That must put
      // `initiallyFavorite` back to `isFavorite`: with true and false before, both are true
      // afterwards.
      act(() => void review.current.ratingSetters.onSetIsFavorite(isFavourite));
      act(() => void review.current.ratingSetters.onSetInitiallyFavorite(!isFavourite));
      act(() => void review.current.ratingSetters.onSetRating(1));
      expect(review.current.ratingProps.initiallyFavorite).toBe(isFavourite);
    }
  });

  test('waits for a connection, one for each ride, unless the backend refuses it', async () => {
    backend.answer(RATE, noNetwork);
    await submitRating('ride-2', false);
    dispatch(rideActions.setRating({ id: 'ride-3', payload: 5 }));
    await submitRating('ride-3', true);
    // Both ratings are kept, so the second ride doesn't replace the first in the queue. The
    // favourite of ride-3 already counts, although its rating hasn't reached the backend.
    expect(pending()).toMatchObject([
      { endpoint: 'rateRide', mutationConfig: { rideId: 'ride-2' } },
      { endpoint: 'rateRide', mutationConfig: { rideId: 'ride-3' } },
    ]);
    expect(selectRideWithId(store.getState(), 'ride-3').isFavorite).toBe(true);

    // The queue and the record of requests are emptied so that the refusal is judged alone. A 422
    // is an answer from the backend, so the rating is sent once and not queued for another try.
    deleteItem('PENDING_REQUESTS');
    backend.forgetSent();
    backend.answer(RATE, refusal(422));
    await submitRating('ride-4', false);
    expect(backend.bodies(RATE)).toHaveLength(1);
    expect(pending()).toEqual([]);
  });
});

test('who has given the stars in one tab isn’t asked for them in another', () => {
  const review = { key: '', name: 'reviewAndFeedback' as const, params: { bookingId: 'booking-1' } };
  // The listener looks at the current route, so the test puts the rider on the review of
  // booking-1. News of booking-2 must then leave them there, while news of booking-1 takes them
  // home.
  jest.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue(review);
  const { rideFinished } = jest.requireMock('@/platform/storage/other-tabs').heard;
  mockOpened.length = 0;
  rideFinished('booking-2');
  expect(mockOpened).toEqual([]);
  rideFinished('booking-1');
  expect(mockOpened).toEqual(['homeTab_homeScreen']);
  jest.restoreAllMocks();
});

test('the first ride leads to the money it earned, once', () => {
  const present = jest.fn();
  refsContext.collectReferralEarningModalRef.current = { present } as never;
  // Forgets that the first ride was already handled, so that each call counts as a first ride
  // again. If no screen was opened, the rider was led to the earnings sheet instead, which is why
  // an empty list is reported as "earnings".
  const finish = (changes: object) => {
    deleteItem('CUSTOMER_FIRST_RIDE');
    mockOpened.length = 0;
    dispatch(setToken('rider'));
    const profile = { hasTakenRide: true, isPayoutEnabled: true, referralEarnings: 50, ...changes };
    dispatch(userActions.setProfile({ id: 'rider', payload: profile as never }));
    finishRide('booking-1');
    return mockOpened.length === 0 ? 'earnings' : mockOpened[0];
  };
  const setCashback = (enableFirstRideCashback: boolean) =>
    setRemoteValue(
      'app_system_config',
      JSON.stringify({ default: { default: { flowConfig: { enableFirstRideCashback } } } }),
    );
  setCashback(true);
  // A payout address already on the profile means there is nothing to ask for, so the rider goes
  // home despite earnings of 50.
  expect(finish({ payoutVpa: 'asha@upi' })).toBe('homeTab_homeScreen');
  // With first-ride cashback switched on, the sheet opens even for earnings of 0; switched off,
  // the same profile leads home.
  expect(finish({ referralEarnings: 0 })).toBe('earnings');
  setCashback(false);
  expect(finish({ referralEarnings: 0 })).toBe('homeTab_homeScreen');
  expect(finish({ hasTakenRide: false })).toBe('homeTab_homeScreen');
  expect(finish({})).toBe('earnings');
  // Calls `finishRide` directly, without the helper's reset, so this ride is no longer the first.
  // The sheet has then been presented twice in all, for the two "earnings" results above.
  finishRide('booking-2');
  expect(mockOpened).toEqual(['homeTab_homeScreen']);
  expect(present).toHaveBeenCalledTimes(2);
  setRemoteValue('app_system_config', '');
});

test('what the first ride has earned can be collected at once, not only after the next start', async () => {
  await signedInRider();
  deleteItem('CUSTOMER_FIRST_RIDE');
  // The 50 is known only to the backend at this point, so the selector can return it only if
  // asking about the first ride also stores the fetched profile.
  backend.answer('GET /profile', { ...riderProfile, isPayoutEnabled: true, referredByEarnings: 50 });
  await settled(askWhetherFirstRide());
  expect(selectReferralAmountToCollect(store.getState())).toBe(50);
});

test('the ride of a journey that goes on leads back to it, and keeps the first ride’s money for later', () => {
  const present = jest.fn();
  refsContext.collectReferralEarningModalRef.current = { present } as never;
  deleteItem('CUSTOMER_FIRST_RIDE');
  mockOpened.length = 0;
  dispatch(setToken('rider'));
  // This profile would open the earnings sheet after an ordinary ride, so only the running journey
  // can be what holds it back.
  const profile = { hasTakenRide: true, isPayoutEnabled: true, referralEarnings: 50 };
  dispatch(userActions.setProfile({ id: 'rider', payload: profile as never }));
  const multimodalProps = { journeyId: 'journey-1', currentLegOrder: '0', isLastMile: false };
  dispatch(sessionActions.setLiveJourneyId('journey-1'));
  dispatch(legRideBegan({ multimodalProps, bookingId: 'booking-1' }));

  finishRide('booking-1', 5);
  expect(mockOpened).toEqual(['liveTab_homeScreen']);
  expect(store.getState().journeyLegRide.end).toBe('completed');
  expect(present).not.toHaveBeenCalled();
});

test('a ride that was booked ahead isn’t the leg of a journey for which a driver is looked for meanwhile', () => {
  mockOpened.length = 0;
  refsContext.collectReferralEarningModalRef.current = null;
  dispatch(setToken('rider'));
  const multimodalProps = { journeyId: 'journey-1', currentLegOrder: '2', isLastMile: true };
  dispatch(sessionActions.setLiveJourneyId('journey-1'));
  // The leg has no booking yet and is known by its search alone. Finishing another booking must
  // therefore not be taken for the end of the leg, whose `end` stays undefined.
  dispatch(userActions.setSearchId({ id: 'rider', payload: 'leg-search' }));
  dispatch(legRideBegan({ multimodalProps, searchId: 'leg-search' }));

  finishRide('booked-ahead', 5);
  expect([mockOpened, store.getState().journeyLegRide.end]).toEqual([['homeTab_homeScreen'], undefined]);
});
