import { isCodeShown, isFrontHeld } from '@/app/routes/hold-front';
import { getCurrentScreenRoute } from '@/app/routes/navigation-ref';
import { type AppState, store } from '@/app/store/store';
import { tellUntilSeen } from '@/design/toast/tell-until-seen';
import type { AnyTextKey } from '@/i18n/translate';
import { selectIsBuying } from '@/payments/orders/purchase';
import { isFrontTaken } from '@/ride/lead-rider';
import { selectIsCountingDown } from '@/safety/sos/sos-slice';
import type { Decision } from './notifications/open-for-tap';

const OFFERED_MS = 10_000;

const whatIsInFront = () =>
  [getCurrentScreenRoute(), isFrontHeld(), isCodeShown(), selectIsBuying(store.getState())].join();

/**
 * For a press that has to ask before it leads on. Whoever stays where they have pressed is led from anywhere.
 * Where something newer holds the screen by then, such as a ticket's code, a message offers it.
 */
export function beginLead() {
  const before = whatIsInFront();
  return <T>(message: AnyTextKey | { text: string }, textKey: AnyTextKey, open: () => T): T | Decision => {
    if (whatIsInFront() === before || !isFrontTaken()) return open();
    // Nothing may lie over the buttons of an SOS or a call to the police.
    const isTrue = (state: AppState) => !selectIsCountingDown(state);
    const options = {
      tone: 'info',
      durationMs: OFFERED_MS,
      isTrue,
      action: { textKey, onPress: open },
    } as const;
    if (isTrue(store.getState())) tellUntilSeen({ about: 'press', message, options, canWait: true });
    return ['skipped', 'front_is_taken'];
  };
}
