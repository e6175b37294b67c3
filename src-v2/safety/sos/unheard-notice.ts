import { quietly } from '@/app/async/quietly';
import { getTranslationString } from '@/i18n/translate';
import { push } from '@/platform/push/push';
import { safetyTexts } from '../safety-texts';

export const SAFE_UNHEARD = 'SAFE_UNHEARD';
/** By then the app has given up asking. */
const GIVEN_UP_AFTER_MS = 75_000;

/** On a good line the answer can come before the phone has planned the notice. */
let planned: Promise<unknown> = Promise.resolve();

/**
 * Has the phone itself tell a rider who has said that they are safe that nobody knows whether their SOS is over.
 * They may have put it away, where the app sleeps or is closed.
 */
export function planUnheardNotice() {
  planned = quietly('The phone can’t tell that an SOS may go on:', () =>
    push.showAt(new Date(Date.now() + GIVEN_UP_AFTER_MS), SAFE_UNHEARD, {
      title: getTranslationString(safetyTexts.SosInDoubt),
      body: getTranslationString(safetyTexts.MarkSafeFailed),
      data: { notification_type: SAFE_UNHEARD },
    }),
  );
}

/** The SOS is over. */
export async function takeBackUnheardNotice() {
  await planned;
  await quietly('A notice about an SOS is still there:', () => push.takeBack(SAFE_UNHEARD));
}
