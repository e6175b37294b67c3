/*
 * Lays out the rides screen: the filter and export buttons, the paged list or its empty state, and
 * the sheets that open over them. The filter, the pages and the outcome of an export belong to the
 * parent and come in as props, while this component itself keeps just which sheet is open. Changes
 * go back up through callbacks, and the new filter then returns as a prop. The same screen serves
 * help, where the rider picks the ride in question and the buttons are left out.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { Paging } from '@/app/async/use-pages';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { PagedList } from '@/design/lists/PagedList';
import { Screen } from '@/design/screen/Screen';
import { useTheme } from '@/design/theme/theme';
import { formatDay } from '@/i18n/formats/dates';
import { useTranslate } from '@/i18n/translate';
import { RefundStatusModal } from '@/payments/refunds/RefundStatusModal';
import { useRefundModal } from '@/payments/refunds/use-refund-modal';
import { profileTexts } from '@/profile/profile-texts';
import { type BookingDetailCardProps, getUniqueId } from '../entries/history-entry';
import { FilterRidesModal } from '../filter/FilterRidesModal';
import { filterTexts } from '../filter/filter-texts';
import { calculateExportDateRange, countFilters, type RideFilterState } from '../filter/ride-filter';
import { historyTexts } from '../history-texts';
import { ExportInvoiceModal } from '../invoice/ExportInvoiceModal';
import { EmptyState } from './EmptyState';
import { HistoryRow } from './HistoryRow';

type MyRidesProps = ScreenProps<'myRidesScreen'> & {
  entries: readonly BookingDetailCardProps[];
  paging: Paging;
  filter: RideFilterState;
  /**
   * While true, the empty state takes the place of the list, even if there are entries.
   */
  exportFoundNothing: boolean;
  onFilter(filter: RideFilterState): void;
  /**
   * Called before the filter sheet opens, not when a filter is applied.
   */
  onOpenFilter(): void;
  onExport(email: string): Promise<void>;
};

/**
 * Makes each button fill its half of the row. Kept outside the component, so it is the same object
 * on each render.
 */
const wide = { width: '100%' } as const;

/** The date of an ISO time as it stands there, whatever the device's zone. */
const dayText = (time: string) => formatDay(time.slice(0, 10), 0);

export function MyRides(props: MyRidesProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { entries, paging, filter, exportFoundNothing, isHelpAndSupportScreen, issueCategory } = props;
  const hasTools = useAppSelector(state => selectAppConfig(state).uiConfig.showMyRidesFilterAndExport);
  // One value for both sheets, so they can't be open together. Undefined means that neither is.
  const [sheet, setSheet] = useState<'filter' | 'export'>();
  const refund = useRefundModal();
  // Without refund tracking the rows get no handler at all, rather than one that does nothing.
  const onOpenRefund = refund.isRefundTrackingAvailable ? refund.openModal : undefined;
  const filterCount = countFilters(filter);
  // Worked out from the same filter that MyRidesFlow uses for the export, so the sheet names the
  // range that is sent.
  const { startDate, endDate } = calculateExportDateRange(filter);
  const exported = [t(filterTexts.ExportInvoicesBetween, [dayText(startDate), dayText(endDate)])];
  // A single loaded entry with a journeyId is enough to add the second line. The lines are joined
  // by a line break in the export sheet.
  if (entries.some(({ journeyId }) => journeyId)) exported.push(t(filterTexts.ExportLacksTickets));
  // True when there is nothing to filter or export. Zero entries with one filter set is not blank:
  // filterCount is 1, so the buttons stay and the rider can still change the filter.
  const isBlank = entries.length === 0 && !paging.hasMore && filterCount === 0;

  const close = () => setSheet(undefined);
  // Tells the parent first. In MyRidesFlow this clears exportFoundNothing, so the list is back
  // behind the sheet even if the rider closes it without applying anything. The button of the
  // empty state uses this path too.
  const openFilter = () => {
    props.onOpenFilter();
    setSheet('filter');
  };
  // Built once for two places: instead of the list after an export without result, and inside
  // PagedList for a list without items.
  const empty = <EmptyState {...props} isFiltered={filterCount > 0} onChangeFilters={openFilter} />;

  return (
    <Screen
      testID="my-rides"
      titleKey={isHelpAndSupportScreen ? historyTexts.WhichRideWasIt : profileTexts.MyRides}
      background="page"
      scrolls={false}
      isPadded={false}
    >
      {hasTools && !isHelpAndSupportScreen && !isBlank && (
        <View style={theme.style('flex-row gap-3 px-4 pb-3')}>
          <View style={theme.style('flex-1')}>
            <Button
              type={filterCount ? 'primary' : 'secondary'}
              size="md"
              style={wide}
              testID="my-rides-filter"
              prefix={
                <LineIcon name="sliders" size={18} color={filterCount ? theme.onPrimary : theme.text} />
              }
              textKey={filterCount ? filterTexts.FilterRidesWithCount : filterTexts.FilterRidesButton}
              args={[filterCount]}
              onPress={openFilter}
            />
          </View>
          <View style={theme.style('flex-1')}>
            <Button
              type="secondary"
              size="md"
              style={wide}
              testID="my-rides-export"
              prefix={<LineIcon name="share" size={18} />}
              textKey={filterTexts.ExportRides}
              onPress={() => setSheet('export')}
            />
          </View>
        </View>
      )}
      {exportFoundNothing ? (
        empty
      ) : (
        <PagedList
          testID="rides-list"
          items={entries}
          keyOf={getUniqueId}
          paging={paging}
          empty={empty}
          renderItem={({ item }) => (
            <HistoryRow
              id={getUniqueId(item)}
              closerDriverAssigned={item.closerDriverAssigned}
              isForHelp={isHelpAndSupportScreen}
              issueCategory={issueCategory}
              onOpenRefund={onOpenRefund}
            />
          )}
        />
      )}
      <FilterRidesModal
        visible={sheet === 'filter'}
        applied={filter}
        onClose={close}
        onApply={chosen => {
          // Closing alone just clears the open sheet, so a filter takes effect through this call
          // and not by leaving the sheet.
          props.onFilter(chosen);
          close();
        }}
      />
      <ExportInvoiceModal
        visible={sheet === 'export'}
        titleKey={filterTexts.ExportInvoices}
        description={exported.join('\n')}
        isBusiness={filter.category === 'BUSINESS'}
        onEmail={props.onExport}
        onClose={close}
      />
      <RefundStatusModal {...refund} />
    </Screen>
  );
}
