import { navigate } from '@/app/routes/navigate';
import { isSearchInFront } from '@/app/session/driver-search';
import { keepAtHand } from '@/design/at-hand/AtHand';
import { hasTicketForToday } from '@/events/tickets/kept-tickets';
import { hasLiveTicket } from '@/transit/tickets/offline-tickets';
import { heldTexts } from './held-texts';

const KEPT_MS = 5000;
let known = { hasTicket: false, at: 0 };

/** Reading the stored tickets at each change of the state would be slow. */
function hasTicket() {
  if (Math.abs(Date.now() - known.at) > KEPT_MS)
    known = { hasTicket: hasLiveTicket() || hasTicketForToday(), at: Date.now() };
  return known.hasTicket;
}

// A gate may ask for it while drivers are asked, and home has no room for its card then.
keepAtHand({
  id: 'ticket',
  icon: 'ticket',
  textKey: heldTexts.YourTicket,
  tone: 'inverse',
  isOutOfReach: (state, front) => isSearchInFront(state, front) && hasTicket(),
  open: () => navigate('ticketsTab_homeScreen'),
});
