import { setCrashlyticsUserDetails } from '@/app/analytics/services/crash-reports';
import { moEngageAnalytics } from '@/app/analytics/services/mo-engage';
import { api } from '@/app/http/api';
import { launchFlowStatus } from '@/app/launch/launch-flow-status';
import { appMonitor } from '@/app/log/app-monitor';
import { logOut } from '@/app/rider/auth-slice';
import { deleteRiderItems } from '@/app/storage/storage';
import { type AppDispatch, persistor } from '@/app/store/store';
import { initTranslation } from '@/i18n/load-translations';
import { nativeHost } from '@/platform/host/native-host';

async function stopSharingLocation() {
  try {
    await nativeHost.LocationServiceModule?.stopLocationService?.();
  } catch (error) {
    console.warn('Failed to stop location service on logout:', error);
  }
}

/**
 * Takes the device from a signed-in rider back to nobody. Each slice and each stored key says itself what goes with
 * the rider: slices follow `logOut` and the purge, keys stand in the table of stored keys.
 */
export function loggingOutUser(dispatch: AppDispatch) {
  void stopSharingLocation();
  dispatch(logOut());
  persistor.purge();
  dispatch(api.util.resetApiState());
  launchFlowStatus.resetData();
  deleteRiderItems();
  void initTranslation('ENGLISH');
  moEngageAnalytics.logout();
  setCrashlyticsUserDetails();
  appMonitor.generateNewSession();
  appMonitor.resetUserId();
  nativeHost.MainAppUtils?.updateSharedPreferences?.({
    REGISTERATION_TOKEN: '__failed',
    CUSTOMER_ID: 'NO_CUSTOMER_ID',
    SUGGESTIONS_MAP: '__failed',
    RECENT_SEARCHES: '__failed',
    CUSTOMER_FIRST_RIDE: '__failed',
    LOCAL_CUG_ENABLED: 'false',
  });
}
