/*
 * Tells whether a ride is silently getting another driver. The config switch and the booking's own
 * mark must both be set; the selector serves code that holds the state, the hook components that
 * must follow changes.
 */
import { useAppSelector } from '@/app/store/hooks';
import type { Id } from '@/app/store/keyed-slice';
import type { AppState } from '@/app/store/store';
import { selectIsSilentReallocationWithId } from '@/booking/store/booking-selectors';
import { selectAppConfig } from '@/config/selectors';

/** Another driver is being looked for, and the rider isn't to notice. */
export const selectIsSilentReallocationActive = (state: AppState, bookingId: Id) =>
  selectAppConfig(state).flowConfig.enableSilentReallocation &&
  selectIsSilentReallocationWithId(state, bookingId);

export const useIsSilentReallocationActive = (bookingId: Id) =>
  useAppSelector(state => selectIsSilentReallocationActive(state, bookingId));
