import { fieldsOf } from '@/api/codec/decoder';
import type { PushMessage } from '@/app/push/push-message';
import { changeRider } from '@/app/rider/change-rider';
import { clearFront } from '@/app/routes/hold-front';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { openByName } from '@/app/routes/open-by-name';
import { selectIsPaymentSetAside } from '@/app/session/session-selectors';
import { type AppState, store } from '@/app/store/store';
import { selectRideNamed } from '@/booking/ride-named';
import { selectRidesUnderWay } from '@/booking/rides';
import { isOverlayShown } from '@/payments/sdk/PaymentOverlays';
import { selectIsRideInNeed } from '@/ride/safety/follow/calls-for-help';

export type Decision = [outcome: 'navigated' | 'skipped', reason: string];

/** What a message says, for a toast. */
export const wordsOf = ({ title, body }: PushMessage) => ({ text: [title, body].filter(Boolean).join(': ') });

/** A page of the payment lies over all screens. */
export const isCovered = () => isOverlayShown() && !selectIsPaymentSetAside(store.getState());

export const routeInFront = () =>
  navigationRef.isReady() && !isCovered() ? navigationRef.getCurrentRoute() : undefined;

/** Whether the rider is looking at the person whom a message is about, and not at somebody else. */
export function isFollowed(message: Pick<PushMessage, 'sosId' | 'personId'>) {
  const route = routeInFront();
  if (route?.name !== 'followRide') return false;
  const { sosId, defaultFollower } = fieldsOf(route.params);
  return (
    (!!message.sosId && message.sosId === sosId) ||
    (!!message.personId && message.personId === fieldsOf(defaultFollower).personId)
  );
}

/** Whether the page in front tells of an SOS. That of one ride tells of no other. */
export function isSosShown({ sosId, personId }: Pick<PushMessage, 'sosId' | 'personId'>) {
  if (sosId) return isFollowed({ sosId });
  if (!isFollowed({ personId })) return false;
  const { bookingId } = fieldsOf(fieldsOf(routeInFront()?.params).defaultFollower);
  return !bookingId || selectIsRideInNeed(store.getState(), String(bookingId));
}

/** Open sheets, such as a ticket, would cover what is shown. They stay open where a tap shows nothing. */
export function show(reason: string, openScreen: () => void): Decision {
  clearFront();
  openScreen();
  return ['navigated', reason];
}

export function open(screen: string, params: object, reason: string): Decision {
  if (!openByName({ screen, params })) return ['skipped', 'screen_unavailable'];
  clearFront();
  return ['navigated', reason];
}

/** The ride that a message is about, while it is under way. */
export function runningRideNamed(state: AppState, message: PushMessage) {
  const id = selectRideNamed(state, message);
  return id && selectRidesUnderWay(state).includes(id) ? id : undefined;
}

/**
 * The trips tab shows the ride or the journey that is under way; of two rides, the
 * one that the message is about.
 */
export function openTrip(reason: string, message: PushMessage): Decision {
  const state = store.getState();
  const bookingId = runningRideNamed(state, message);
  return show(reason, () => {
    if (bookingId && selectRidesUnderWay(state).length > 1) {
      changeRider.setBookingId(bookingId);
      navigate('taxiRideTracking', { bookingId });
    } else navigate('liveTab_homeScreen');
  });
}
