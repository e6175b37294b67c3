import { store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { colors } from '@/design/tokens/colors';
import { openRideSheet } from '../shared/open-sheet';
import { selectIsSilentReallocationActive } from './reallocation/silent-reallocation';

/** True, and the rider is told to wait, while the driver has left and the next one isn't known yet. */
export function isStillConnecting(bookingId: string): boolean {
  if (!selectIsSilentReallocationActive(store.getState(), bookingId)) return false;
  showToast('ConnectingYouToYourDriver', { backgroundColor: colors.black850, durationMs: 2000 });
  return true;
}

/** Keeps the chat closed while the driver is being replaced: messages would go to the one who has left. */
export function openDriverChat(bookingId: string) {
  if (!isStillConnecting(bookingId)) openRideSheet('chat');
}
