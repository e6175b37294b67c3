import { watchNextPress } from '@/app/async/watch-press';
import { watchPlace } from '@/app/routes/watch-place';
import { offer } from '@/design/toast/begin-lead';
import type { AnyTextKey } from '@/i18n/translate';
import { isFrontTaken } from '@/ride/lead-rider';
import type { Decision } from './notifications/open-for-tap';

/** Within this time the rider still looks where they have pressed. */
const AT_ONCE_MS = 1000;

/**
 * As `beginLead` of `design/toast/`, for messages, notifications and links. They are pressed anywhere: what
 * comes at once leads on from there. Who has pressed nothing since still waits, though the app may have led them
 * to their journey, as after a start. What comes late also leaves a screen in front that was there at the press,
 * if that is the rider's, such as a ticket.
 */
export function beginIncomingLead() {
  const pressedAt = Date.now();
  const isStillThere = watchPlace();
  const hasPressed = watchNextPress();
  return <T>(message: AnyTextKey | { text: string }, textKey: AnyTextKey, open: () => T): T | Decision => {
    const isAwaited = (isStillThere() || !hasPressed()) && !isFrontTaken();
    if (Date.now() - pressedAt < AT_ONCE_MS || isAwaited) return open();
    offer(open, message, textKey);
    return ['skipped', 'front_is_taken'];
  };
}
