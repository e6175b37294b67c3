import { isSearchInFront } from '@/app/session/driver-search';
import { type AppState, store } from '@/app/store/store';
import { selectRidesJustLeft, stageOf } from '@/booking/rides';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { keepAtHand } from '@/design/at-hand/AtHand';
import { selectSosStage } from '@/safety/sos/sos-slice';
import { onSafetyBtnClick } from '../trip/open-safety';

/** The ride that was called off a short while ago. Its rider may still stand in the street. */
const selectLostRide = (state: AppState) =>
  selectRidesJustLeft(state).find(id => {
    const booking = selectBookingDetailsWithId(state, id);
    return !booking || !['ended', 'rated'].includes(stageOf(booking));
  });

// Its screen had a way to help, which the search for the next driver lacks.
keepAtHand({
  id: 'safety',
  icon: 'shield',
  textKey: 'SafetyTab',
  tone: 'inverse',
  isOutOfReach: (state, front) =>
    isSearchInFront(state, front) && selectSosStage(state) === 'DeActivated' && !!selectLostRide(state),
  open: () => onSafetyBtnClick(selectLostRide(store.getState()) ?? ''),
});
