/*
 * Keeps what the app knows of the rider's notification choice and of the system permission.
 * Permission checks and requests send their status to one reducer, which turns it into two flags,
 * whether it is granted and whether it is blocked, and the selectors hand these to the screens.
 * The categories are set by their own action and are the one field in the saved list.
 */
import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { NotificationCategory } from '@/app/analytics/services/category-opt-ins';
import { fieldSetters } from '@/app/store/field-setters';
import { type AppState, addSlice } from '@/app/store/store';
import type { PushPermission } from '@/platform/push/push-facility';

const initialState = {
  /** The choice as the backend last told it. It shows until the next answer is there. */
  persistedCategories: null as NotificationCategory[] | null,
  /** Null until the permission has been checked. */
  cachedLastKnownGranted: null as boolean | null,
  notificationPermissionBlocked: false,
};

const slice = createSlice({
  name: 'notificationPreference',
  initialState,
  reducers: {
    ...fieldSetters<typeof initialState>()({ setPersistedNotificationCategories: 'persistedCategories' }),
    notificationPermissionStatusObserved(state, { payload: status }: PayloadAction<PushPermission>) {
      state.cachedLastKnownGranted = status === 'granted';
      // A status of 'denied' doesn't change this flag, so a block seen earlier outlives it. For
      // example, 'blocked' then 'denied' leaves true, and a later 'granted' makes it false.
      if (status !== 'denied') state.notificationPermissionBlocked = status === 'blocked';
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof slice> {}
}
addSlice(slice, {
  saved: { version: 1, fields: ['persistedCategories'] },
  keptByLogout: ['cachedLastKnownGranted'],
});

export const { setPersistedNotificationCategories, notificationPermissionStatusObserved } = slice.actions;

const { selectSlice } = slice;
export const selectPersistedNotificationCategories = (state: AppState) =>
  selectSlice(state).persistedCategories;
export const selectCachedLastKnownNotificationGranted = (state: AppState) =>
  selectSlice(state).cachedLastKnownGranted;
export const selectNotificationPermissionBlocked = (state: AppState) =>
  selectSlice(state).notificationPermissionBlocked;
