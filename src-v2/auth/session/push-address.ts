import { latestRun } from '@/app/async/latest-only';
import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import { isLineCut, lineBackOrMs } from '@/app/http/connection/line';
import { whenInUse } from '@/app/session/when-in-use';
import { deleteItem, getBoolItem, getStringItem, setBoolItem } from '@/app/storage/storage';
import { push } from '@/platform/push/push';

const STARTING_MS = 2000;
/**
 * The service that gives the addresses may be out of reach for good, also where all else gets through. Each
 * pause is twice as long as the one before.
 */
const FIRST_PAUSE_MS = 10_000;
const LONGEST_PAUSE_MS = 10 * 60_000;

let renewing: Promise<void> | undefined;

async function renew() {
  await push.renewToken();
  deleteItem('IS_PUSH_ADDRESS_OWED');
}
const renewOnce = () => {
  renewing ??= renew().finally(() => {
    renewing = undefined;
  });
  return renewing;
};

const beginRun = latestRun();
const isOwed = () => getBoolItem('IS_PUSH_ADDRESS_OWED') === true;

async function renewUntilDone() {
  const isLatest = beginRun();
  let pauseMs = FIRST_PAUSE_MS;
  while (isLatest() && isOwed()) {
    await quietly('The phone still gets the messages of a rider who has left:', renewOnce);
    if (!isOwed()) return;
    await (isLineCut() ? lineBackOrMs(pauseMs) : wait(pauseMs));
    await whenInUse();
    pauseMs = Math.min(pauseMs * 2, LONGEST_PAUSE_MS);
  }
}
// What an earlier start has left.
void wait(STARTING_MS).then(renewUntilDone);

/**
 * Until a rider who has left signs in elsewhere, the backend sends their messages here: on a phone that was
 * lent, to its owner. So the phone gets another address, if need be later.
 */
export function giveUpPushAddress() {
  if (!getStringItem('FCM_TOKEN')) return;
  setBoolItem('IS_PUSH_ADDRESS_OWED', true);
  void renewUntilDone();
}
