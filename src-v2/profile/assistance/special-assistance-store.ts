import type { Disability } from '@/api/entities/rider/account';
import { changeRider } from '@/app/rider/change-rider';
import { selectRider } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';

export const selectHasSpecialAssistance = (state: AppState) => !!selectRider(state).specialAssistance;

/** Sets the assistance with which coming rides are booked. `undefined` turns it off. */
export const setSpecialAssistance = (payload: Disability | undefined) =>
  changeRider.setSpecialAssistance(payload);
