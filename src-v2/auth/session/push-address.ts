import { quietly } from '@/app/async/quietly';
import { whenLineIsBack } from '@/app/http/connection/line';
import { deleteItem, getBoolItem, getStringItem, setBoolItem } from '@/app/storage/storage';
import { push } from '@/platform/push/push';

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

const owed = { ask: renewOnce, isOwed: () => getBoolItem('IS_PUSH_ADDRESS_OWED') === true };
// Also in the next starts of the app.
whenLineIsBack(owed);

/**
 * Until a rider who has left signs in elsewhere, the backend sends their messages here: on a phone that was
 * lent, to its owner. So the phone gets another address, if need be later.
 */
export function giveUpPushAddress() {
  if (!getStringItem('FCM_TOKEN')) return;
  setBoolItem('IS_PUSH_ADDRESS_OWED', true);
  whenLineIsBack(owed);
  void quietly('The phone still gets the messages of a rider who has left:', renewOnce);
}
