/*
 * Opens and closes the permission sheet through a shared ref, and notes in the session that the
 * app has asked.
 */
import {
  selectHasRequestedForeGps,
  selectHasRequestedLocationPermission,
} from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';

const { locationPermissionModalRef } = refsContext;

function openLocationPermissionModal() {
  const state = store.getState();
  // One request alone is not enough to keep the sheet closed; both must be noted.
  if (selectHasRequestedLocationPermission(state) && selectHasRequestedForeGps(state)) return;
  locationPermissionModalRef.current?.present();
  // Noted even when no sheet is mounted and present() is skipped.
  dispatch(sessionActions.setHasRequestedLocationPermission(true));
}

const dismissLocationPermissionModal = () => locationPermissionModalRef.current?.dismiss();

/** The sheet that says why the app wants the rider's position, before the system asks for it. */
export const useLocationPermissionModal = () => ({
  openLocationPermissionModal,
  dismissLocationPermissionModal,
});
