import type { ScreenProps } from '@/app/routes/screen-params';
import { openHelpHome } from '@/support/open-help';
import { RefundDetails } from './RefundDetails';

export const RefundDetailsFlow = (params: ScreenProps<'refundDetailsScreen'>) => (
  <RefundDetails {...params} onHelpPress={openHelpHome} />
);
