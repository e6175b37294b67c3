import type { HeldPassengers } from '../../legs/passengers/use-frfs-category-selection';
import { FrfsPaymentFlow } from '../payment/FrfsPaymentFlow';
import { useFrfsSearchAndPolling } from '../payment/use-frfs-search-and-polling';

interface BusOtpFrfsPaymentFooterProps {
  fromStationCode: string;
  toStationCode: string;
  /** The bus whose code the rider entered. */
  vehicleNumber?: string;
  routeCode?: string;
  /** Where the rider was then. */
  busLocationData?: unknown;
  serviceTier?: string;
  heldPassengers: HeldPassengers;
  onFooterLayout?(height: number): void;
}

/** Sells a ride between two stops of one bus route. */
export function BusOtpFrfsPaymentFooter({
  fromStationCode,
  toStationCode,
  vehicleNumber,
  routeCode,
  busLocationData,
  serviceTier,
  heldPassengers,
  onFooterLayout,
}: BusOtpFrfsPaymentFooterProps) {
  const ride = { fromStationCode, toStationCode, vehicleType: 'BUS', serviceTier, routeCode } as const;
  const search = useFrfsSearchAndPolling({
    ...ride,
    vehicleNumber,
    busLocationData,
    enabled: !!fromStationCode && !!toStationCode && fromStationCode !== toStationCode,
  });
  return (
    <FrfsPaymentFlow
      // A purchase that is under way ends with the ride it was for.
      key={[routeCode, serviceTier, fromStationCode, toStationCode].join()}
      {...ride}
      busCode={vehicleNumber}
      quotes={search.quotes}
      isSearchLoading={search.isLoading}
      observingFailures={search.observingFailures}
      refetchSearch={search.refetch}
      renewQuotes={search.renew}
      heldPassengers={heldPassengers}
      frfsPaymentCallbacks={{ onFooterLayout }}
    />
  );
}
