/*
 * Supplies the earnings screen with the payout history query, the rider's UPI id and the currency
 * symbol.
 */
import { selectPayoutVpa } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { useReferralPayoutHistoryGetQuery } from '../../earnings/earnings-endpoints';
import { TransactionHistoryScreen } from './TransactionHistoryScreen';

/** What invitations have earned the rider, and where the money goes. */
export function EarningsFlow() {
  // Editing the account opens the collecting sheet through its shared ref, so this screen needs no
  // form of its own.
  const { collectReferralEarningModalRef } = useRefsContext();
  const { currencySymbol } = useAppSelector(selectAppConfig).textConfig;
  return (
    <TransactionHistoryScreen
      payoutHistory={useReferralPayoutHistoryGetQuery({})}
      payoutVpa={useAppSelector(selectPayoutVpa)}
      currencySymbol={currencySymbol}
      onEditAccount={() => collectReferralEarningModalRef.current?.present()}
    />
  );
}
