/*
 * Checks what useRideFundraising shows after a change whose answer never came. Both tests start
 * with ten in the store and cut the network for the removal. The first then lets the booking
 * decide, the second lets a newer change by the rider win over a booking that was asked for
 * earlier.
 */
import { act } from '@testing-library/react-native';
import { dispatch } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { rideActions } from '@/booking/ride-slice';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { scenarioEngine } from '@/devtools/mock-backend/scenario-engine';
import { fundraisingApi } from '@/offers/fundraising/campaign/fundraising-endpoints';
import { backend, noNetwork } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { eventually, pass, settled } from '@/testing/time';
import { useRideFundraising } from './use-ride-fundraising';

// The changed config is built once and then returned for each call. A new object each time would
// look like a change to useAppSelector and render the hook again after every dispatch.
jest.mock('@/config/selectors', () => {
  const selectors = jest.requireActual('@/config/selectors');
  let config: object | undefined;
  const selectAppConfig = (state: unknown) => {
    const { flowConfig, ...rest } = selectors.selectAppConfig(state);
    config ??= { ...rest, flowConfig: { ...flowConfig, enableSuveloFundraising: true } };
    return config;
  };
  return { ...selectors, selectAppConfig };
});

/**
 * Only the store hears of the ten. No tip is sent, so a booking fetched later carries none.
 */
async function givenTen() {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  await signedInRider();
  startMockRide('RIDE_IN_PROGRESS');
  const { bookingId, rideId } = scenarioEngine.getState() as Record<'bookingId' | 'rideId', string>;
  await settled(dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId)) as never);
  dispatch(rideActions.setContribution({ id: rideId, payload: 10 }));
  const { result } = renderHookInApp(() => useRideFundraising(bookingId));
  return result;
}

test('a donation whose change got no answer is shown as the ride has it, once calls get through', async () => {
  const result = await givenTen();
  backend.answer('*', noNetwork);
  act(() => void result.current.removeContribution());
  await pass(3 * 60_000);
  // The removal has given up by now. A change that did not succeed leaves the store alone, so the
  // ten still stands.
  expect([result.current.contributedAmount, result.current.submitInFlight]).toEqual([10, false]);
  backend.answer('*');
  await pass(15_000);
  expect(result.current.contributedAmount).toBeNull();
});

test('what the ride had before the donation was changed once more counts for nothing', async () => {
  const ADD_TIP = 'POST /payment/:id/addTip';
  const result = await givenTen();
  const { bookingId, rideId } = scenarioEngine.getState() as Record<'bookingId' | 'rideId', string>;
  // Here the backend gets the ten as well, so that the booking kept in `before` contains it.
  await settled(
    dispatch(fundraisingApi.endpoints.fundraisingAddTip.initiate({ rideId, rupees: 10 })) as never,
  );
  let before = {};
  backend.reword(json => {
    before = json as object;
    return json;
  });
  await settled(dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId)) as never);
  backend.reword(undefined);

  backend.answer(ADD_TIP, noNetwork);
  // The lost removal asks for the booking. That request is held back until the second removal has
  // gone through, which makes its answer older than the change.
  const asked = backend.hold('POST /rideBooking/:id');
  act(() => void result.current.removeContribution());
  await eventually(() => expect(asked).toHaveLength(1), 90_000);
  backend.answer(ADD_TIP);
  await settled(result.current.removeContribution());
  // The old booking arrives last. Were it heeded, the store's 0 would be cleared and the ten would
  // come back.
  asked[0]?.answer(before);
  await pass(1000);
  expect(result.current.contributedAmount).toBeNull();
});
