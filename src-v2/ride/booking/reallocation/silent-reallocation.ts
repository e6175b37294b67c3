import type { Id } from '@/app/store/keyed-slice';
import type { AppState } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { selectIsSilentReallocationWithId } from '../booking-selectors';

/** Another driver is being looked for, and the rider isn't to notice. */
export const selectIsSilentReallocationActive = (state: AppState, bookingId: Id) =>
  selectAppConfig(state).flowConfig.enableSilentReallocation &&
  selectIsSilentReallocationWithId(state, bookingId);
