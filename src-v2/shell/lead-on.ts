import { tellUntilSeen } from '@/design/toast/tell-until-seen';
import type { AnyTextKey } from '@/i18n/translate';
import { holdersOfFront, isFrontTaken } from '@/ride/lead-rider';
import type { Decision } from './notifications/open-for-tap';

const OFFERED_MS = 10_000;

/**
 * For a press that has to ask before it leads on. Where something has come to hold the screen meanwhile, such
 * as a ticket's code, a message offers the next one.
 */
export function beginLead() {
  const before = holdersOfFront().join();
  return <T>(message: AnyTextKey | { text: string }, textKey: AnyTextKey, open: () => T): T | Decision => {
    if (!isFrontTaken() || holdersOfFront().join() === before) return open();
    const options = { tone: 'info', durationMs: OFFERED_MS, action: { textKey, onPress: open } } as const;
    tellUntilSeen({ about: 'press', message, options, canWait: true });
    return ['skipped', 'front_is_taken'];
  };
}
