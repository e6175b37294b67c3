import { watchRider } from '@/app/rider/watch-rider';
import { watchHolders } from '@/app/routes/hold-front';
import { screenKeyInFront, watchPlace } from '@/app/routes/watch-place';
import type { AnyTextKey } from '@/i18n/translate';
import { takeBackNews, tellUntilSeen } from './tell-until-seen';

type Words = AnyTextKey | { text: string };

const OFFERED_MS = 10_000;
const DOUBLE_TAP_MS = 1000;

const subjectOf = (words: Words) => `press ${typeof words === 'string' ? words : words.text}`;

/** For what came too late to open by itself: a message with a button that opens it. */
export const offer = (open: () => unknown, message: Words, textKey: AnyTextKey = 'Open') =>
  tellUntilSeen({
    about: subjectOf(message),
    message,
    options: {
      tone: 'info',
      durationMs: OFFERED_MS,
      action: { textKey, onPress: () => void open(), opensScreen: true },
    },
    canWait: true,
  });

/** The screen from which a press has just led on. */
let led: { from?: string; at: number } = { at: 0 };

/**
 * For a press that has to ask before it leads on. What it opens comes if the rider is still where they pressed.
 * Else a message offers it, in the words of the button:
 *
 *     const lead = beginLead();                               // at the press, before the first `await`
 *     const ride = await …;
 *     lead(() => navigate('rideDetails', { ride }), texts.SeeRide);
 *
 * Without words nothing is offered: for what only leads home or back. True when the rider was led on.
 */
export function beginLead() {
  const from = screenKeyInFront();
  const isStillThere = watchPlace();
  const isHeldAnew = watchHolders();
  const isSameRider = watchRider();
  return (open: () => unknown, words?: Words): boolean => {
    if (!isSameRider()) return false;
    // The second tap of two isn't offered what the first has opened.
    const isSecondTap =
      !!from && led.from === from && Math.abs(Date.now() - led.at) < DOUBLE_TAP_MS && !isHeldAnew();
    const isLed = isStillThere() || isSecondTap;
    if (isLed) {
      led = { from, at: Date.now() };
      if (words) takeBackNews(subjectOf(words));
      open();
    } else if (words) offer(open, words);
    return isLed;
  };
}
