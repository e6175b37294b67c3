/*
 * Runs the call hook against the real store with a mocked dialler, and checks both what is dialled
 * and what the rider is told. Both tests share that store, so the session and the booking are put
 * back before each of them. A press goes through the hook to the dialler, and its traces are then
 * read from the store: the noted click, the toast and the open sheet.
 */
import { act, renderHook } from '@testing-library/react-native';
import { createElement, type PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { bookedTrip } from '@/api/samples/bookings';
import { sessionActions } from '@/app/session/session-slice';
import { type AppState, dispatch, store } from '@/app/store/store';
import { selectCustomerCallOptionClicked } from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { dialer } from '@/platform/telephony/dialer';
import { openDriverChat } from '../../lifecycle/reach-driver';
import { selectOpenSheet } from '../../shared/open-sheet';
import { useDriverCall } from './use-driver-call';

// Opening succeeds unless a test says otherwise; the second test makes a single call reject.
jest.mock('@/platform/telephony/dialer', () => ({ dialer: { open: jest.fn(async () => {}) } }));

// With the feature off and no consent given, the shared-number case of `resolveCallAction` can't
// apply.
jest.mock('@/safety/settings/use-share-number-consent', () => ({
  useShareNumberConsent: () => ({ featureEnabled: false }),
}));

/** Reads only the booking's flag, since silent reallocation is switched off in the editions. */
jest.mock('../../lifecycle/reallocation/silent-reallocation', () => ({
  selectIsSilentReallocationActive: ({ booking: records }: AppState, id: string) =>
    records[id]?.isSilentReallocation,
}));

type Booking = Parameters<typeof bookingActions.setBookingData>[0]['payload'];
/**
 * The number carries a space and a dash on purpose: the tests expect `+91806872`, so they also
 * cover that these are gone before the dialler opens.
 */
const booking = { ...bookedTrip, merchantExoPhone: '+91 80-6872' } as unknown as Booking;
const ride = 'mock-ride-001';
const wrapper = ({ children }: PropsWithChildren) => createElement(Provider, { store, children });

beforeEach(() => {
  jest.mocked(dialer.open).mockClear();
  dispatch(sessionActions.clearSession());
  dispatch(bookingActions.setBookingData({ id: booking.id, payload: booking }));
  // The first test leaves this flag on, which would block the press in the second.
  dispatch(bookingActions.setIsSilentReallocation({ id: booking.id, payload: false }));
});

test('a press calls the driver; while another driver is looked for in silence, nobody can be called or written to', () => {
  const { result } = renderHook(() => useDriverCall(booking.id), { wrapper });
  act(() => result.current.triggerCall());
  expect(dialer.open).toHaveBeenCalledWith('+91806872');
  expect(selectCustomerCallOptionClicked(store.getState(), booking.id, ride)).toBe(true);

  act(() => void dispatch(bookingActions.setIsSilentReallocation({ id: booking.id, payload: true })));
  act(() => result.current.triggerCall());
  // The count still includes the first press, so 1 means that the second press dialled nothing.
  expect(dialer.open).toHaveBeenCalledTimes(1);
  expect(store.getState().session.toastProps.messageTextKey).toBe('ConnectingYouToYourDriver');

  openDriverChat(booking.id);
  expect(selectOpenSheet(store.getState())).toBeUndefined();
});

test('on a tablet without a dialler the rider reads which number to call', async () => {
  jest.mocked(dialer.open).mockRejectedValueOnce(new Error('No Activity found'));
  const { result } = renderHook(() => useDriverCall(booking.id), { wrapper });
  // The async `act` lets the rejection be handled before the toast is read.
  await act(async () => result.current.triggerCall());
  expect(store.getState().session.toastProps).toMatchObject({
    messageTextKey: 'DialYourself',
    messageArgs: ['+91806872'],
  });
});
