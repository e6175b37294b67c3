/*
 * Draws the purchase history: a row of filter tags above a paged list, with one refund modal for
 * all rows. It holds no list data itself; the items, the paging and the selected filter come in as
 * props, and presses go back out through callbacks. The filter table also drives the flow, which
 * takes the statuses for its requests from it.
 */
import { ScrollView, View } from 'react-native';
import type { PurchasedPassTransactionAPIEntity } from '@/api/entities/transit/passes';
import type { Paging } from '@/app/async/use-pages';
import { IconButton } from '@/design/button/IconButton';
import { PagedList } from '@/design/lists/PagedList';
import { Pressable } from '@/design/press/pressables';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { Tag } from '@/design/selection/Tag';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { RefundStatusModal } from '@/payments/refunds/RefundStatusModal';
import { RefundStatusPill } from '@/payments/refunds/RefundStatusPill';
import type { RefundData } from '@/payments/refunds/refund-data';
import { useRefundModal } from '@/payments/refunds/use-refund-modal';
import { extractPassRefundData, passStatusKeys, toPassDisplayData } from '../../passes/pass-display';
import { passTexts as texts } from '../../passes/pass-texts';

type Purchase = PurchasedPassTransactionAPIEntity;

const REFUND_STATUSES = ['RefundPending', 'RefundInitiated', 'Refunded', 'RefundFailed'] as const;
/**
 * The "all" filter names its statuses one by one, so a status that is missing here is not asked
 * for under any filter.
 */
const ALL_STATUSES_EXCEPT_PENDING = [
  'Active',
  'PreBooked',
  'Failed',
  'Expired',
  ...REFUND_STATUSES,
  'PhotoPending',
] as const;

/**
 * The order of the keys is the order of the tags. A new entry gets its tag and its place in
 * FilterKey by itself, and its statuses go to the backend as they stand. PhotoPending is found
 * under "all" alone.
 */
export const STATUS_FILTERS = {
  all: { label: texts.All, statuses: ALL_STATUSES_EXCEPT_PENDING },
  active: { label: texts.ActiveOrUpcoming, statuses: ['Active', 'PreBooked'] },
  expired: { label: texts.Expired, statuses: ['Expired'] },
  refund: { label: texts.Refund, statuses: REFUND_STATUSES },
} as const;

export type FilterKey = keyof typeof STATUS_FILTERS;

function TransactionRow({
  purchase,
  onPress,
  onRefundPress,
}: {
  purchase: Purchase;
  onPress(): void;
  /**
   * Gets one flat object. Fields of the refund win over those of the same name in its primary
   * refund, and the entity type and id are set last, so they point to this purchase.
   */
  onRefundPress(refund: RefundData): void;
}) {
  const theme = useTheme();
  const { displayName, formattedAmount, validityPeriod, purchaseDate, purchaseTime, statusColor } =
    toPassDisplayData(purchase);
  // Without refund data the row has no pill.
  const refund = extractPassRefundData(purchase);
  // The pill lies beside the pressable part and not inside it, so a press on it opens the refund
  // and not the receipt as well.
  return (
    <View style={theme.style('mb-3 rounded-[20px] border border-line bg-surface')}>
      <Pressable
        testID={`pass-purchase-${purchase.id}`}
        eventName="pass-purchase"
        accessibilityRole="button"
        onPress={onPress}
        style={theme.style('gap-1 p-4')}
      >
        <View style={theme.style('flex-row items-center gap-3')}>
          <Text textWithoutTranslation={displayName} type="callout" style={theme.style('flex-1')} />
          <Text textWithoutTranslation={formattedAmount} type="callout" />
        </View>
        <Text textWithoutTranslation={validityPeriod} type="body" />
        <View style={theme.style('mt-1 flex-row items-center gap-1.5')}>
          <Text
            textWithoutTranslation={`${purchaseDate}, ${purchaseTime}`}
            type="body-4"
            tone="muted"
            style={theme.style('flex-1')}
          />
          <View style={[theme.style('w-2 h-2 rounded-full'), { backgroundColor: statusColor }]} />
          <Text textKey={passStatusKeys[purchase.status]} type="body-5" />
        </View>
      </Pressable>
      {refund && (
        <View style={theme.style('px-4 pb-4')}>
          <RefundStatusPill
            testID={`pass-refund-${purchase.id}`}
            status={refund.refundStatus}
            textKey={texts.PassRefundDetails}
            onPress={() =>
              onRefundPress({
                ...refund.primaryRefund,
                ...refund,
                entityType: 'PASS',
                entityId: purchase.id,
              })
            }
          />
        </View>
      )}
    </View>
  );
}

/**
 * The parent owns the selection: a pressed tag looks selected only after the parent has passed the
 * new selectedKey back.
 */
interface PassHistoryUIProps {
  passTransactions: readonly Purchase[];
  paging: Paging;
  selectedKey: FilterKey;
  onSelectFilter(key: FilterKey): void;
  onPassPress(purchase: Purchase): void;
  /**
   * When this is left out, the header has no support button.
   */
  onSupportPress?(): void;
}

export function PassHistoryUI({
  passTransactions,
  paging,
  selectedKey,
  onSelectFilter,
  onPassPress,
  onSupportPress,
}: PassHistoryUIProps) {
  const theme = useTheme();
  const t = useTranslate();
  // One modal state serves the whole list. A row opens it with its own refund data, and the modal
  // at the end of the screen is given the same state.
  const refund = useRefundModal();
  const support = onSupportPress && (
    <IconButton
      icon="message"
      labelKey={texts.GetSupport}
      id="pass-history-support"
      onPress={onSupportPress}
    />
  );
  // The screen itself doesn't scroll or pad, which leaves scrolling to the list while the tags
  // stay in place above it. The plain View around the horizontal ScrollView keeps that from
  // growing to fill the column, as a ScrollView does by default.
  return (
    <Screen
      titleKey={texts.PassHistoryTitle}
      headerAction={support}
      background="page"
      scrolls={false}
      isPadded={false}
      testID="pass-history-screen"
    >
      <View>
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={theme.style('gap-2 px-4 pt-1 pb-3')}
        >
          {(Object.keys(STATUS_FILTERS) as FilterKey[]).map(key => (
            <Tag
              key={key}
              type="primary"
              text={t(STATUS_FILTERS[key].label)}
              testID={`pass-filter-${key}`}
              eventName="pass-filter"
              selected={key === selectedKey}
              onPress={() => onSelectFilter(key)}
            />
          ))}
        </ScrollView>
      </View>
      <PagedList
        items={passTransactions}
        keyOf={purchase => purchase.id}
        paging={paging}
        empty={
          <StateView
            icon="pass"
            titleKey={texts.NoPassPurchases}
            descriptionKey={texts.NoPassPurchasesDetail}
          />
        }
        renderItem={({ item }) => (
          <TransactionRow
            purchase={item}
            onPress={() => onPassPress(item)}
            onRefundPress={refund.openModal}
          />
        )}
      />
      <RefundStatusModal {...refund} />
    </Screen>
  );
}
