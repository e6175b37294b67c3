import { quietly } from '@/app/async/quietly';
import { logger } from '@/app/log/logger';
import { isMissingCode } from '@/app/routes/lazy-screen';
import { endDriverSearch } from '@/app/session/booking-flow-actions';
import { sessionActions } from '@/app/session/session-slice';
import { deleteItem, getJsonItem, getStringItem, setJsonItem, setStringItem } from '@/app/storage/storage';
import { dispatch, dropScreenState } from '@/app/store/store';
import { newVersion } from '@/platform/new-version/new-version';

const IN_A_ROW_WITHIN_MS = 5 * 60_000;

/**
 * Whether the same crash has just happened before. The last one is kept on the device, since riders restart
 * an app that has crashed.
 */
function isSecondInARow({ message }: Error): boolean {
  const last = getJsonItem('LAST_CRASH', { message: '', at: 0 });
  const isRepeat = last.message === message && Date.now() - last.at < IN_A_ROW_WITHIN_MS;
  if (isRepeat) deleteItem('LAST_CRASH');
  else setJsonItem('LAST_CRASH', { message, at: Date.now() });
  return isRepeat;
}

/**
 * Restarts the app if there is a new release, since that takes the old one's code off the server. Does so
 * once for each release, so never in a loop.
 */
async function restartForNewRelease() {
  const release = await newVersion.waiting();
  if (!release || release === getStringItem('RESTARTED_FOR_RELEASE')) return;
  setStringItem('RESTARTED_FOR_RELEASE', release);
  await newVersion.restart();
}

/** Removes what may have made a screen crash. True when the screen is worth another try at once. */
export function recoverFromCrash(error: Error): boolean {
  void quietly('[Crash] No look for a new release:', restartForNewRelease);
  if (isMissingCode(error) || !isSecondInARow(error)) return false;
  logger.warn('[Crash] The same crash twice in a row: the screens’ saved state is dropped');
  // Otherwise the trip would stay as it is while its driver is looked for.
  endDriverSearch();
  dispatch(dropScreenState());
  // The backend knows of a search or ride that is under way, and brings it back.
  dispatch(sessionActions.setRecallFlowStatus(true));
  return true;
}
