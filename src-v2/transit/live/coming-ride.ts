import { navigate } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { tellUntilSeen } from '@/design/toast/tell-until-seen';
import { openRide } from '@/ride/lifecycle/open-ride';
import { comingRideOf, isDriverComing } from './journey-end';
import { liveTexts as texts } from './live-texts';

/**
 * Leads to the ride of a journey that the rider gives up while its driver comes or is
 * looked for. False if there is none.
 */
export function tellComingRide(journeyId: string) {
  const ride = comingRideOf(store.getState(), journeyId);
  if (!ride) return false;
  const { tag, contents } = ride.legExtraInfo;
  const bookingId = tag === 'Taxi' ? contents.bookingId : undefined;
  tellUntilSeen({
    about: 'earlierRide',
    message: texts.EarlierRideComes,
    options: {
      isTrue: state => isDriverComing(state, journeyId),
      action: {
        textKey: texts.ShowEarlierTicket,
        // A driver who is still looked for is called off on home.
        onPress: () => (bookingId ? openRide(bookingId) : navigate('homeTab_homeScreen')),
        opensScreen: true,
      },
    },
  });
  return true;
}
