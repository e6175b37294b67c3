import { GlimraAPI } from '@glimra';
import { setCrashlyticsUserDetails } from '@/app/analytics/services/crash-reports';
import { moEngageAnalytics } from '@/app/analytics/services/mo-engage';
import { quietly } from '@/app/async/quietly';
import { deleteRiderFiles } from '@/app/files/delete-rider-files';
import { api } from '@/app/http/api';
import { launchFlowStatus } from '@/app/launch/launch-flow-status';
import { appMonitor } from '@/app/log/app-monitor';
import { forgetNotifications } from '@/app/push/push-intake';
import { logOut } from '@/app/rider/auth-slice';
import { clearAllUserData } from '@/app/session/clear-all-user-data';
import { deleteRiderItems } from '@/app/storage/storage';
import { type AppDispatch, persistor } from '@/app/store/store';
import { initTranslation } from '@/i18n/loading/load-translations';
import { nativeHost } from '@/platform/host/native-host';
import { locationService } from '@/platform/location/location-service';
import { VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { push } from '@/platform/push/push';

/**
 * Removes all of a rider but the token from the store and the device. Each slice of the store is reset,
 * except for what it is declared to keep. The table of stored keys says which stored values are the rider's.
 */
export function forgetRider(dispatch: AppDispatch) {
  dispatch(clearAllUserData());
  persistor.purge();
  dispatch(api.util.resetApiState());
  launchFlowStatus.resetData();
  deleteRiderItems('REGISTRATION_TOKEN');
  void deleteRiderFiles();
}

/** Forgets what the phone shows and has heard, and what it is yet to show. */
export function forgetMessages() {
  void quietly('The notifications are still there:', push.dismissAll);
  forgetNotifications();
}

/** Logs out whoever is signed in. */
export function loggingOutUser(dispatch: AppDispatch) {
  void quietly('Failed to stop location service on logout:', locationService.stopLocationService);
  forgetMessages();
  VantaFragmentView.terminate('paymentPage');
  VantaFragmentView.terminate('inapp');
  dispatch(logOut());
  forgetRider(dispatch);
  moEngageAnalytics.logout();
  GlimraAPI.glimraLogout();
  void initTranslation('ENGLISH');
  setCrashlyticsUserDetails();
  appMonitor.generateNewSession();
  appMonitor.resetUserId();
}

/** Removes the rider from what native code reads. Each way to log out adds values of its own. */
export function clearNativeLogin(own: Record<string, string>) {
  void quietly('Native code still knows the rider:', () =>
    nativeHost.MainAppUtils?.updateSharedPreferences?.({
      // Spelled as native code reads it.
      REGISTERATION_TOKEN: '__failed',
      CUSTOMER_ID: 'NO_CUSTOMER_ID',
      SUGGESTIONS_MAP: '__failed',
      RECENT_SEARCHES: '__failed',
      ...own,
    }),
  );
}
