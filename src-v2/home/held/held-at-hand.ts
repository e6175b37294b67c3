import type { PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import { navigate } from '@/app/routes/navigate';
import { isSearchInFront } from '@/app/session/driver-search';
import { trustedNow } from '@/app/time/trusted-time';
import { keepAtHand } from '@/design/at-hand/AtHand';
import { hasTicketForToday } from '@/events/tickets/kept-tickets';
import { getCachedPurchasedPasses } from '@/transit/passes/pass-cache';
import { passAsOf } from '@/transit/passes/pass-rules';
import { hasLiveTicket } from '@/transit/tickets/offline-tickets';
import { heldTexts } from './held-texts';

// A gate may ask for them while drivers are asked, and home has no room for their cards then.

export const isHeldPass = (pass: PurchasedPassAPIEntity) =>
  ['Active', 'PreBooked', 'PhotoPending'].includes(passAsOf(pass, trustedNow()).status);

const KEPT_MS = 5000;

/** Reading what the device has stored at each change of the state would be slow. */
function lookedUp(isHeld: () => boolean) {
  let known = { isHeld: false, at: 0 };
  return () => {
    if (Math.abs(Date.now() - known.at) > KEPT_MS) known = { isHeld: isHeld(), at: Date.now() };
    return known.isHeld;
  };
}

const hasTicket = lookedUp(() => hasLiveTicket() || hasTicketForToday());
const hasPass = lookedUp(() => !!getCachedPurchasedPasses()?.data.some(isHeldPass));

keepAtHand({
  id: 'ticket',
  icon: 'ticket',
  textKey: heldTexts.YourTicket,
  tone: 'inverse',
  isOutOfReach: (state, front) => isSearchInFront(state, front) && hasTicket(),
  open: () => navigate('ticketsTab_homeScreen'),
});

keepAtHand({
  id: 'pass',
  icon: 'pass',
  textKey: heldTexts.YourPass,
  tone: 'inverse',
  isOutOfReach: (state, front) => isSearchInFront(state, front) && hasPass(),
  open: () => navigate('passesTab_homeScreen'),
});
