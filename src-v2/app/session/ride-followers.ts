import { changeRider } from '../rider/change-rider';
import { selectEmergencyContacts } from '../rider/user-selectors';
import { type AppState, dispatch, store } from '../store/store';
import { sessionActions } from './session-slice';

/**
 * Whether the contacts who are marked as followers follow this ride. The marks are about one ride at a time.
 */
export function selectAreFollowersOf(state: AppState, bookingId: string | null): boolean {
  const { followedBookingId } = state.session;
  return !followedBookingId || followedBookingId === bookingId;
}

/** Nobody counts as a follower any more. Whoever followed a ride has to be asked to follow the next one. */
export function forgetFollowers() {
  const state = store.getState();
  const contacts = selectEmergencyContacts(state);
  if (contacts.some(contact => contact.enableForShareRide)) {
    const payload = contacts.map(contact => ({ ...contact, enableForShareRide: false }));
    changeRider.setEmergencyContacts(payload);
  }
  dispatch(sessionActions.setLiveSharingEmergencyContacts(undefined));
  dispatch(sessionActions.setFollowedBookingId(null));
}
