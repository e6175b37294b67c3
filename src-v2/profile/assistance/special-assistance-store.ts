import type { Disability } from '@/api/entities/rider/account';
import { selectToken } from '@/app/rider/auth-slice';
import { selectRider } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { type AppState, dispatch, store } from '@/app/store/store';

export const selectHasSpecialAssistance = (state: AppState) => !!selectRider(state).specialAssistance;

/** Sets the assistance with which coming rides are booked. `undefined` turns it off. */
export const setSpecialAssistance = (payload: Disability | undefined) =>
  void dispatch(userActions.setSpecialAssistance({ id: selectToken(store.getState()), payload }));
