/*
 * Runs the activation of one ticket and holds the bus code it succeeded with, from which both
 * isDone and the notice follow.
 */
import { useState } from 'react';
import { goBack } from '@/app/routes/navigate';
import { hapticEffect } from '@/design/press/haptics';
import type { TicketToActivate } from '../boarding-screens';
import { ActivatedNotice } from './ActivatedNotice';
import { activateTicket } from './activate-ticket';
import type { Verdict } from './code-verdict';

/** Activates a booked ticket on the bus with a code, and then leads back to it. */
export function useTicketActivation(ticket: TicketToActivate | undefined) {
  const [activatedOn, setActivatedOn] = useState<string>();

  async function activate(otp: string, isWanted: () => boolean): Promise<Verdict> {
    if (!ticket) return { isWrongOtp: true };
    const isActivated = await activateTicket(ticket, otp);
    // Only an exact false marks the code as wrong. Another falsy result ends the attempt without
    // blaming the code.
    if (!isActivated) return { isWrongOtp: isActivated === false };
    hapticEffect('notificationSuccess');
    // A ticket that skips the notice still gets it when the rider has left or changed the code
    // meanwhile, because going back then would leave the wrong screen.
    if (ticket.skipActivatedVideo && isWanted()) goBack();
    else setActivatedOn(otp);
    return { isRight: true };
  }

  return {
    activate,
    isDone: activatedOn !== undefined,
    notice: activatedOn !== undefined && <ActivatedNotice otp={activatedOn} onDone={goBack} />,
  };
}
