import { sessionActions } from '../session/session-slice';
import { dispatch, store } from '../store/store';

const SHOWN_MS = 900;
const PAUSE_MS = 1100;
/** In a burst of events the oldest ones are left out. */
const LONGEST_QUEUE = 10;

let isOn = false;
let waiting: string[] = [];
let isShowing = false;

/** One event at a time, and never over a notice that is meant for the rider. */
function showNext() {
  isShowing = waiting.length > 0;
  if (isShowing) setTimeout(showNext, PAUSE_MS);
  if (store.getState().session.toastProps.visible) return;
  const message = waiting.shift();
  if (message) dispatch(sessionActions.setToastProps({ visible: true, message, autoDismissAfter: SHOWN_MS }));
}

/** Shows an event's name on the screen while developers want to see the events go by. */
export function queueDebugNotification(eventName: string) {
  if (!isOn) return;
  waiting = [...waiting, eventName].slice(-LONGEST_QUEUE);
  if (!isShowing) setTimeout(showNext, 0);
  isShowing = true;
}

/** @internal For the developer tools. */
export const isDebugNotificationsEnabled = () => isOn;
/** @internal For the developer tools. */
export const enableDebugNotifications = () => {
  isOn = true;
};
/** @internal For the developer tools. */
export const disableDebugNotifications = () => {
  isOn = false;
  waiting = [];
};
