import { isSearchOver } from '@/app/session/driver-search';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectIsAmbulanceWanted } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { keepAtHand } from '@/design/at-hand/AtHand';
import { tellUntilSeen } from '@/design/toast/tell-until-seen';
import { defineTexts } from '@/i18n/define-texts';
import { dial, selectPoliceNumber } from '@/safety/sos/dial';

export const ambulanceTexts = defineTexts({
  CallAmbulance: 'Call ambulance',
  NoAmbulanceWasBooked: 'You already have a ride, so no ambulance can be booked here. Please call one.',
  RideMayBeInTheWay: 'You have a ride, so booking an ambulance may not work. Calling one is faster.',
  RideIsLookedFor: 'A ride is being looked for. Cancel it to book an ambulance, or call one now.',
});

export const callAmbulance = () => dial(selectPoliceNumber(store.getState()));

// Whoever looks for an ambulance can call one at any moment. Where the search has
// ended, its page has the button.
keepAtHand({
  id: 'ambulance',
  icon: 'phone',
  textKey: ambulanceTexts.CallAmbulance,
  tone: 'danger',
  isOutOfReach(state) {
    const { bottomSheetStage: stage } = state.session;
    return selectIsAmbulanceWanted(state) && stage !== BottomSheetStage.Home && !isSearchOver(stage);
  },
  open: callAmbulance,
});

/** Says why no ambulance can be booked, and offers to call one. */
export const tellNoAmbulance = (message: 'NoAmbulanceWasBooked' | 'RideMayBeInTheWay' | 'RideIsLookedFor') =>
  tellUntilSeen({
    about: 'ambulance',
    message: ambulanceTexts[message],
    options: {
      tone: 'danger',
      action: { textKey: ambulanceTexts.CallAmbulance, onPress: callAmbulance },
    },
  });
