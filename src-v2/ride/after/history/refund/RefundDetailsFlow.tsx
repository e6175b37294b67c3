/*
 * Hands the route's params to the refund details, with a help handler only where `canOpenHelp()`
 * is true.
 */
import type { ScreenProps } from '@/app/routes/screen-params';
import { canOpenHelp, openHelp } from '@/profile/open-help';
import { RefundDetails } from './RefundDetails';

export const RefundDetailsFlow = (params: ScreenProps<'refundDetailsScreen'>) => (
  <RefundDetails {...params} onHelpPress={canOpenHelp() ? openHelp : undefined} />
);
