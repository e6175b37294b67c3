/*
 * Copies the rider's id, the app's name and the customer tags from the store to device storage.
 * Each has its own effect, so new tags don't write the id again. A change of id also reaches the
 * native side and passes on the stored push token.
 */
import { useEffect } from 'react';
import { moEngageAnalytics } from '@/app/analytics/services/mo-engage';
import { selectUserId, selectUserProfile } from '@/app/rider/user-selectors';
import { getStringItem, setArrayItem, setStringItem } from '@/app/storage/storage';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { nativeHost } from '@/platform/host/native-host';

/** Keeps what native code and the engagement service know of the rider in step with the profile. */
export function useNativeIdentity() {
  const userId = useAppSelector(selectUserId);
  const customerTags = useAppSelector(state => selectUserProfile(state)?.customerTags);
  const appReadableName = useAppSelector(state => selectAppConfig(state).textConfig.appReadableName);

  useEffect(() => {
    // A missing id is written as a placeholder, so that the id from before doesn't stay.
    setStringItem('USER_ID', userId ?? 'USER_ID_NOT_FOUND');
    nativeHost.MainAppUtils?.updateSharedPreferences?.({ CUSTOMER_ID: userId ?? 'NO_CUSTOMER_ID' });
    const pushToken = getStringItem('FCM_TOKEN');
    if (pushToken) moEngageAnalytics.passFcmPushToken(pushToken);
  }, [userId]);

  useEffect(() => setStringItem('APP_NAME', appReadableName), [appReadableName]);

  useEffect(() => {
    // Only the keys are kept: { a: 1, b: 2 } is stored as ['a', 'b'].
    if (customerTags) setArrayItem('CUSTOMER_VELKA_TAGS', Object.keys(customerTags));
  }, [customerTags]);
}
