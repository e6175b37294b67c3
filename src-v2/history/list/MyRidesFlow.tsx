/*
 * Owns the filter and the outcome of the last export, and joins the list's data to the MyRides
 * view. One filter drives both the loaded pages and the mailed invoices.
 */
import { useState } from 'react';
import type { ScreenProps } from '@/app/routes/screen-params';
import { calculateExportDateRange, NO_FILTER } from '../filter/ride-filter';
import { mailInvoices } from '../invoice/mail-invoices';
import { MyRides } from './MyRides';
import { useRefreshOnReturn } from './use-refresh-on-return';
import { useRideBookingData } from './use-ride-booking-data';

export function MyRidesFlow(purpose: ScreenProps<'myRidesScreen'>) {
  const [filter, setFilter] = useState(NO_FILTER);
  const [exportFoundNothing, setExportFoundNothing] = useState(false);
  const list = useRideBookingData(filter, purpose);
  useRefreshOnReturn(list.entries);

  async function exportInvoices(email: string) {
    const { category, rideType } = filter;
    // An unset choice stays undefined instead of becoming a list that holds undefined; 'BUSINESS'
    // becomes ['BUSINESS'].
    const kinds = { billingCategories: category && [category], rideTypes: rideType && [rideType] };
    const outcome = await mailInvoices({ email, ...calculateExportDateRange(filter), ...kinds });
    // Any other outcome sets this to false, so a later successful export removes the earlier
    // notice.
    setExportFoundNothing(outcome === 'nothing');
  }

  return (
    <MyRides
      {...purpose}
      {...list}
      filter={filter}
      exportFoundNothing={exportFoundNothing}
      onFilter={setFilter}
      onOpenFilter={() => setExportFoundNothing(false)}
      onExport={exportInvoices}
    />
  );
}
