import type { ScreenProps } from '@/app/routes/screen-params';
import { JourneyInvoiceFlow } from './JourneyInvoiceFlow';
import { PassInvoiceFlow } from './PassInvoiceFlow';
import { RideInvoiceFlow } from './RideInvoiceFlow';

/** What the rider paid for a ride, a journey or a pass. */
export function InvoiceFlow(params: ScreenProps<'invoiceScreen'>) {
  if (params.kind === 'RIDE') return <RideInvoiceFlow {...params} />;
  return params.kind === 'PASS' ? <PassInvoiceFlow {...params} /> : <JourneyInvoiceFlow {...params} />;
}
