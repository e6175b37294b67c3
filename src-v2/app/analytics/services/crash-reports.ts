/*
 * Adds context to crash reports: who the rider is, where in the app and at what stage. The details
 * are a snapshot of the store, so they have to be set again when something changes. Setup writes
 * them first, then connects the log, and adds the running version once it is known.
 */
import { newVersion } from '@/platform/new-version/new-version';
import { outsideServices } from '@/platform/outside-services/outside-services';
import { quietly } from '../../async/quietly';
import { selectToken } from '../../rider/auth-slice';
import {
  selectActiveBookingIds,
  selectSearchId,
  selectUserId,
  selectUserProfile,
} from '../../rider/user-selectors';
import { getCurrentScreenRoute } from '../../routes/navigation-ref';
import { selectSessionId } from '../../session/session-selectors';
import { type AppState, store } from '../../store/store';
import { sendLogToCrashReports } from './crash-log';

const service = outsideServices.crashReports;

/**
 * The first match wins, so the order matters: a rider with an active booking and an old search id
 * is 'in_ride', not 'searching'.
 */
function getUserStage(state: AppState) {
  if (!selectToken(state)) return 'not_logged_in';
  if (!selectUserProfile(state)) return 'logged_in_no_profile';
  if (selectActiveBookingIds(state).length > 0) return 'in_ride';
  return selectSearchId(state) ? 'searching' : 'logged_in';
}

/** Attaches the screen, the rider's stage, the user and the session to crash reports. */
export function setCrashlyticsUserDetails() {
  if (!service) return;
  const state = store.getState();
  const userId = selectUserId(state);
  service.setKeys({
    current_screen: getCurrentScreenRoute() || 'unknown_screen',
    current_stage: getUserStage(state),
    user_id: userId ?? 'not_set',
    session_id: selectSessionId(state) ?? '',
  });
  // Without a user, the id is emptied, so that the reports don't keep the previous one.
  service.setUserId(userId ?? '');
}

export async function initializeCrashlytics() {
  if (!service) return;
  // Comes before the log, because connecting the log may report errors from the history straight
  // away.
  setCrashlyticsUserDetails();
  sendLogToCrashReports();
  // Awaited last, so a slow or failed lookup costs only the version key.
  const version = await quietly('[Crashlytics] Failed to fetch OTA version:', newVersion.running);
  if (version) service.setKeys({ react_version: version });
}
