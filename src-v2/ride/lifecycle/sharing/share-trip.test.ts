/*
 * Checks what shareTrip writes to whoever gets the link, and when handleShare turns to it. A
 * booking and the rider's position are put into the store, the message is read from the mocked
 * shareText, and patterns tell what it must and must not say.
 */
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { rideActions } from '@/booking/ride-slice';
import { bookingActions } from '@/booking/store/booking-slice';
import { shareText } from '@/platform/share/share-text';
import { backend } from '@/testing/backend';
import { toasts } from '@/testing/toasts';
import { handleShare } from './ride-sharing';
import { shareTrip } from './share-trip';

jest.mock('@/platform/share/share-text', () => ({ shareText: jest.fn(async () => 'shared') }));

/**
 * The two places lie about 4 km apart. A pickup that far from the rider's position marks the ride
 * as somebody else's.
 */
const AT_HOME = { lat: 12.97, lon: 77.6 };
const AT_SCHOOL = { lat: 13.0, lon: 77.62 };
const details = { id: 'r1', driverName: 'Ravi', vehicleNumber: 'KA01', rideOtp: '4821' };

// The last two columns are what the message must say and must not say. The code 4821 is left out
// once the ride has started, as nobody needs it then.
test.each([
  ['the rider’s own ride', AT_HOME, 'NEW', /I’m on my way|I am riding with Driver Ravi/, /4821/],
  [
    'somebody else’s ride, with its start code and what they pay',
    AT_SCHOOL,
    'NEW',
    /I have booked .*Ravi.*KA01.*4821.*in cash.*285/s,
    /I am|I’m/,
  ],
  [
    'somebody else’s ride that is booked ahead',
    AT_SCHOOL,
    'UPCOMING',
    /I have booked .*4821.*285/s,
    /I am|I’m/,
  ],
  ['somebody else’s ride that has started', AT_SCHOOL, 'INPROGRESS', /I have booked .*Ravi/s, /4821/],
])('shares %s', async (_, fromLocation, status, said, unsaid) => {
  const coords = { latitude: AT_HOME.lat, longitude: AT_HOME.lon };
  dispatch(sessionActions.setCurrentLocationCoords({ coords } as never));
  const booking = {
    id: 'b1',
    fromLocation,
    bookingDetails: { contents: {} },
    estimatedFareWithCurrency: { amount: 285, currency: 'INR' },
    rideList: [{ ...details, status }],
  };
  dispatch(bookingActions.setBookingData({ id: 'b1', payload: booking as never }));
  if (status === 'INPROGRESS') dispatch(rideActions.setPassenger({ id: 'r1', payload: 'other' }));
  // `invites` changes the wording of the rider's own ride alone, so both values have to meet the
  // same patterns.
  for (const invites of [true, false]) {
    await shareTrip('r1', { invites });
    const message = jest.mocked(shareText).mock.lastCall?.[0].message;
    expect(message).toMatch(said);
    expect(message).not.toMatch(unsaid);
  }
});

test('a ride that the browser refuses to share is told as not shared', async () => {
  // Keeps the expected failure out of the test output.
  jest.spyOn(console, 'error').mockImplementation();
  jest.mocked(shareText).mockRejectedValueOnce(new Error('The press lies too long back'));
  await shareTrip('r1');
  expect(toasts()).toEqual(['SharingFailed']);
});

test('a contact without the app gets the link from the rider, and the backend isn’t asked', async () => {
  // Earlier tests may have left requests and calls behind, which would spoil the counts below.
  backend.forgetSent();
  jest.mocked(shareText).mockClear();
  // With a ride id and no contactPersonId, handleShare goes to shareTrip before it asks the
  // backend.
  await handleShare({ name: 'Meera', mobileNumber: '9000000001' }, 'r1');
  expect(shareText).toHaveBeenCalledTimes(1);
  expect(backend.sent()).toEqual([]);
});
