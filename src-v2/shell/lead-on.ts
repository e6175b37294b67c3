import { tellUntilSeen } from '@/design/toast/tell-until-seen';
import type { AnyTextKey } from '@/i18n/translate';
import { isFrontTaken } from '@/ride/lead-rider';
import type { Decision } from './notifications/open-for-tap';

/** Within this time the rider still looks where they have pressed. */
const AT_ONCE_MS = 1000;
const OFFERED_MS = 10_000;

/**
 * For a press that has to ask before it leads on. What comes at once leads from anywhere. What the rider had to
 * wait for is offered by a message where something holds the screen by then, such as a ticket's code.
 */
export function beginLead() {
  const pressedAt = Date.now();
  return <T>(message: AnyTextKey | { text: string }, textKey: AnyTextKey, open: () => T): T | Decision => {
    if (Date.now() - pressedAt < AT_ONCE_MS || !isFrontTaken()) return open();
    const options = { tone: 'info', durationMs: OFFERED_MS, action: { textKey, onPress: open } } as const;
    tellUntilSeen({ about: 'press', message, options, canWait: true });
    return ['skipped', 'front_is_taken'];
  };
}
