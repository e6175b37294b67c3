import { navigate } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { openRide } from '@/ride/booking/open-ride';
import { comingRideOf } from './journey-end';
import { liveTexts as texts } from './live-texts';

const OFFERED_FOR_MS = 15_000;

/** Leads to the ride of a journey that the rider gives up while its driver comes or is looked for. False if there is none. */
export function tellComingRide(journeyId: string) {
  const ride = comingRideOf(store.getState(), journeyId);
  if (!ride) return false;
  const { tag, contents } = ride.legExtraInfo;
  const bookingId = tag === 'Taxi' ? contents.bookingId : undefined;
  showToast(texts.EarlierRideComes, {
    durationMs: OFFERED_FOR_MS,
    action: {
      textKey: texts.ShowEarlierTicket,
      // A driver who is still looked for is called off on home.
      onPress: () => (bookingId ? openRide(bookingId) : navigate('homeTab_homeScreen')),
      opensScreen: true,
    },
  });
  return true;
}
