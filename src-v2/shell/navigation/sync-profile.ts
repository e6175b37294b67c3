import type { ProfileRes, UpdateProfileReq } from '@/api/entities/rider/profile';
import { firebaseAnalytics } from '@/app/analytics/services/firebase-analytics';
import { latestRun } from '@/app/async/latest-only';
import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import { glimraLogin } from '@/app/content/glimra-person';
import { profileApi } from '@/app/endpoints/profile-endpoints';
import { isNetworkError, mayGetThroughLater } from '@/app/http/api-error';
import { restAfterLoss } from '@/app/http/connection/line';
import { syncPendingRequests, takeUpLeftRequests } from '@/app/http/connection/pending-requests';
import { logger } from '@/app/log/logger';
import { selectToken } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import { refreshProfile } from '@/app/rider/refresh-profile';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { getStringItem, setStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { getDeviceId } from '@/platform/device/device-id';
import { updateCTEventData } from '@/ride/first-ride-events';

function keepProfile(profile: ProfileRes) {
  if (profile.referralCode) changeRider.setReferralApplied(true);
  // Not while a ride is open. The first ride may still wait for its rating, after which the rider collects
  // what it earned: `completeFirstRide` offers that only while this is unset.
  const hasOpenRide = selectActiveBookingIds(store.getState()).length > 0;
  if (profile.hasTakenRide && !hasOpenRide) setStringItem('CUSTOMER_FIRST_RIDE', 'true');
  updateCTEventData(profile);
}

/** The backend sends only the first and the last characters of the push token that it has. */
const isPushTokenOf = (masked: string, pushToken: string) =>
  pushToken.startsWith(masked.slice(0, 3)) && pushToken.endsWith(masked.slice(-3));

/**
 * What this device knows better than the backend. Each step is on its own: one that fails leaves the others.
 */
async function newsOfDevice(profile: ProfileRes): Promise<UpdateProfileReq> {
  const news: UpdateProfileReq = {};
  const pushToken = getStringItem('FCM_TOKEN');
  const { maskedDeviceToken } = profile;
  if (pushToken && !(maskedDeviceToken && isPushTokenOf(maskedDeviceToken, pushToken)))
    news.deviceToken = pushToken;

  if (!profile.androidId) {
    const deviceId = await quietly('The device gave no id:', getDeviceId);
    if (deviceId) news.androidId = deviceId;
  }

  await firebaseAnalytics.setAnalyticsUserId(profile.id);
  const instanceId = await firebaseAnalytics.getFirebaseAppInstanceId();
  if (instanceId && instanceId !== profile.firebaseAppInstanceId) news.firebaseAppInstanceId = instanceId;
  return news;
}

/** How long a backend in trouble is left alone. */
const TRY_AGAIN_AFTER_MS = 60_000;
const beginSync = latestRun();

/**
 * Takes over what the backend knows of the rider, and tells it what has changed on this device. It is repeated
 * until that has worked: the app may stay open for days, and without its push token nobody can send this phone
 * a message.
 */
export async function syncProfile() {
  const isLatest = beginSync();
  // Sends first what still waits on this device, or the older values in the answer would replace it.
  await syncPendingRequests();
  if (!selectToken(store.getState())) return;
  try {
    const profile = await refreshProfile();
    keepProfile(profile);
    glimraLogin(profile.id, getStringItem('FCM_TOKEN'));
    takeUpLeftRequests(profile.id);
    const news = await newsOfDevice(profile);
    if (Object.keys(news).length > 0)
      await dispatch(profileApi.endpoints.updateProfile.initiate(news)).unwrap();
  } catch (error) {
    logger.warn('Error fetching profile or token:', error);
    if (!mayGetThroughLater(error)) return;
    const rested = isNetworkError(error) ? restAfterLoss(error, isLatest) : wait(TRY_AGAIN_AFTER_MS);
    void rested.then(() => (isLatest() ? syncProfile() : undefined));
  }
}
