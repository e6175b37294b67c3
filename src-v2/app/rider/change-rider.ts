import type { UnknownAction } from '@reduxjs/toolkit';
import type { Id } from '../store/keyed-slice';
import { dispatch, store } from '../store/store';
import { selectToken } from './auth-slice';
import { userActions } from './user-slice';

type Actions = typeof userActions;
type Changes = { [Name in keyof Actions]: (payload: Parameters<Actions[Name]>[0]['payload']) => void };
type AnyChange = (of: { id: Id; payload: unknown }) => UnknownAction;

/**
 * Changes what the app keeps of the rider who is signed in: `changeRider.setSearchId(null)`. A backend's
 * answer may do so too, since none comes after a logout. Whatever else may be late names its rider:
 * `userActions.setSearchId({ id, payload })`.
 */
export const changeRider = Object.fromEntries(
  Object.entries(userActions as Record<string, unknown>).map(([name, action]) => [
    name,
    (payload: unknown) =>
      void dispatch((action as AnyChange)({ id: selectToken(store.getState()), payload })),
  ]),
) as Changes;
