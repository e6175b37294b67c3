import type { ScreenProps } from '@/app/routes/screen-params';
import { SourceDestPickerScreenUI } from './SourceDestPickerScreenUI';
import { usePremiumStops } from './use-premium-stops';

/** Chooses the two stops between which a seat on a premium bus is booked. */
export const SourceDestPickerScreenFlow = (params: ScreenProps<'premiumBusSourceDestPicker'>) => (
  <SourceDestPickerScreenUI picker={usePremiumStops(params)} />
);
