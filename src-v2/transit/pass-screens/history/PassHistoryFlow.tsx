/*
 * Loads the rider's purchases in pages for the chosen filter and hands them to the UI. The
 * filter's statuses, joined by commas, both name the paged list and go into the request, so
 * another filter means another list. A press opens the receipt, or sends the rider back if a pass
 * still has to be moved to this phone.
 */
import { useState } from 'react';
import type { PurchasedPassTransactionAPIEntity } from '@/api/entities/transit/passes';
import { usePages } from '@/app/async/use-pages';
import { answerOf } from '@/app/http/answer-of';
import { goBack, navigate } from '@/app/routes/navigate';
import { dispatch } from '@/app/store/store';
import { getCachedPurchasedPasses } from '../../passes/pass-cache';
import { extractPassRefundData } from '../../passes/pass-display';
import { passApi } from '../../passes/pass-endpoints';
import { showDeviceLinkedToast } from '../card/BusPass';
import { type FilterKey, PassHistoryUI, STATUS_FILTERS } from './PassHistoryUI';

const PAGE_SIZE = 10;

/** The receipt of such a pass could serve as proof of it. */
const mayStillBeUsed = ({ status }: PurchasedPassTransactionAPIEntity) =>
  STATUS_FILTERS.active.statuses.some(each => each === status) || status === 'PhotoPending';

function openReceipt(purchase: PurchasedPassTransactionAPIEntity) {
  // The receipt gets the purchase without its refunds, and just the arn of the primary refund.
  const { refunds: _, ...passData } = purchase;
  navigate('invoiceScreen', {
    kind: 'PASS',
    passData: { ...passData, arn: extractPassRefundData(purchase)?.primaryRefund.arn },
  });
}

/** Every pass that the rider has bought or renewed, page by page and by status. */
export function PassHistoryFlow() {
  const [selectedKey, setSelectedKey] = useState<FilterKey>('all');
  // Read from the cache once, on mount; a switch made later doesn't change it while the screen
  // stays open.
  const [hasPendingDeviceSwitch] = useState(
    () => !!getCachedPurchasedPasses()?.data.some(pass => pass.deviceMismatch && pass.deviceSwitchAllowed),
  );
  const status = STATUS_FILTERS[selectedKey].statuses.join(',');

  const { items, paging } = usePages({
    name: status,
    first: 0,
    keyOf: (purchase: PurchasedPassTransactionAPIEntity) => purchase.createdAt,
    async fetchPage(offset) {
      const page = await answerOf(
        dispatch(
          passApi.endpoints.multimodalPassTransactionsGet.initiate(
            { limit: PAGE_SIZE, offset, status },
            { forceRefetch: true },
          ),
        ),
      );
      // A full page means there may be more. Ten items at offset 10 lead to offset 20, seven end
      // the list, and a total of exactly 20 costs one more, empty fetch.
      return { items: page, next: page.length === PAGE_SIZE ? offset + PAGE_SIZE : undefined };
    },
  });

  function onPassPress(purchase: PurchasedPassTransactionAPIEntity) {
    if (!hasPendingDeviceSwitch || !mayStillBeUsed(purchase)) return openReceipt(purchase);
    showDeviceLinkedToast();
    goBack();
  }

  return (
    <PassHistoryUI
      passTransactions={items}
      paging={paging}
      selectedKey={selectedKey}
      onSelectFilter={setSelectedKey}
      onPassPress={onPassPress}
      onSupportPress={() => navigate('helpAndSupportScreen')}
    />
  );
}
