/*
 * Checks who counts as a follower when bookings change: followers go over to the next driver's
 * ride, and a ride's followers are not mixed up with those of another booking. Real store actions
 * run against a fake backend, whose recorded requests and the session's rows are then compared.
 */
import { changeRider } from '@/app/rider/change-rider';
import { resetIds } from '@/app/session/booking-flow-actions';
import { store } from '@/app/store/store';
import { backend, refusal } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { swapToBooking } from '../../booking/reallocation/swap-to-booking';
import { selectFollowerNumbers } from './followers';
import { handleShare } from './ride-sharing';

const SHARE = 'POST /share/ride';
const mother = { name: 'Meera', mobileNumber: '9000000001', contactPersonId: 'mother' };
const father = { name: 'Arun', mobileNumber: '9000000002', contactPersonId: 'father' };

test('who follows the ride is let into that of the next driver too, or the rider is told', async () => {
  await signedInRider();
  changeRider.setEmergencyContacts([mother, father]);
  await settled(handleShare(mother));
  // Swaps one booking for another and leaves a second for the sharing that follows, which the swap
  // may not wait for.
  const goOver = async (from: string, to: string) => {
    await settled(swapToBooking(from, to, 'better_driver'));
    await pass(1000);
  };
  await goOver('first', 'second');
  const toMother = { emergencyContactNumbers: [mother.mobileNumber] };
  // The first request is the rider's own share, the second comes from the swap. The father is a
  // contact too but was not shared with, so his number must not appear.
  expect(backend.bodies(SHARE)).toEqual([toMother, toMother]);

  backend.answer(SHARE, refusal(500));
  await goOver('second', 'third');
  expect(toasts().at(-1)).toBe('RideNoLongerShared');
  // After the refusal the rows are cleared, so the app doesn't go on showing the mother as a
  // follower.
  expect(store.getState().session.liveSharingEmergencyContacts).toBeUndefined();
});

test('who follows a ride is known for that ride alone, whatever becomes of another one', async () => {
  await signedInRider();
  changeRider.setEmergencyContacts([mother, father]);
  const bringToFront = (payload: string) => {
    changeRider.addActiveBookingIds(payload);
    changeRider.setBookingId(payload);
  };
  const followersOf = (bookingId: string) => selectFollowerNumbers(store.getState(), bookingId);
  bringToFront('now');
  await settled(handleShare(mother));
  // Resetting another booking must leave the followers of the one in front alone.
  resetIds('tomorrow');
  expect(followersOf('now')).toEqual([mother.mobileNumber]);

  bringToFront('next');
  // The mother followed 'now', and that must not carry over to a booking that was merely brought
  // to the front.
  expect(followersOf('next')).toEqual([]);
  await settled(handleShare(father));
  resetIds('now');
  expect(followersOf('next')).toEqual([father.mobileNumber]);
  resetIds('next');
  // Resetting the booking that the rows belong to does clear them.
  expect(store.getState().session.liveSharingEmergencyContacts).toBeUndefined();
});
