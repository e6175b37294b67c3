/*
 * Tells from the configuration whether the centre's variant is 'ferrox'.
 */
import type { AppState } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';

export const selectHasSafetyCentre = (state: AppState) =>
  selectAppConfig(state).uiConfig.rideConfirmedVariants.safetyCentre === 'ferrox';
