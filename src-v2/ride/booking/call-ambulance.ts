import { store } from '@/app/store/store';
import { tellUntilSeen } from '@/design/toast/tell-until-seen';
import { defineTexts } from '@/i18n/define-texts';
import { dial, selectPoliceNumber } from '@/safety/sos/dial';

export const ambulanceTexts = defineTexts({
  CallAmbulance: 'Call ambulance',
  NoAmbulanceWasBooked: 'No ambulance was booked: you already have a ride. Call one, or end that ride first.',
  RideIsLookedFor: 'A ride is being looked for. Cancel it to book an ambulance, or call one now.',
});

export const callAmbulance = () => dial(selectPoliceNumber(store.getState()));

/** Says why no ambulance can be booked, and offers to call one. */
export const tellNoAmbulance = (message: 'NoAmbulanceWasBooked' | 'RideIsLookedFor') =>
  tellUntilSeen({
    about: 'ambulance',
    message: ambulanceTexts[message],
    options: {
      tone: 'danger',
      action: { textKey: ambulanceTexts.CallAmbulance, onPress: callAmbulance },
    },
  });
