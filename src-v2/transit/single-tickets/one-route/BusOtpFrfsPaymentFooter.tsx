import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { HeldPassengers } from '../../legs/passengers/use-frfs-category-selection';
import { readable } from '../../live/engine/legs/leg-descriptions';
import { directTexts } from '../direct-texts';
import { FrfsPaymentFlow } from '../payment/FrfsPaymentFlow';
import { fittingQuote } from '../payment/quote-choice';
import { useFrfsSearchAndPolling } from '../payment/use-frfs-search-and-polling';

interface BusOtpFrfsPaymentFooterProps {
  fromStationCode: string;
  /** What the rider reads as the stop where they board. */
  fromStationName: string;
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
  fromStationName,
  toStationCode,
  vehicleNumber,
  routeCode,
  busLocationData,
  serviceTier,
  heldPassengers,
  onFooterLayout,
}: BusOtpFrfsPaymentFooterProps) {
  const theme = useTheme();
  const ride = { fromStationCode, toStationCode, vehicleType: 'BUS', serviceTier, routeCode } as const;
  const search = useFrfsSearchAndPolling({
    ...ride,
    vehicleNumber,
    busLocationData,
    enabled: !!fromStationCode && !!toStationCode && fromStationCode !== toStationCode,
  });
  const quote = fittingQuote(search.quotes, ride);
  const boarding = quote?.stations[0];
  // The bus may leave out a stop that the stored network still has. The one
  // across the road has the same name.
  const isMoved =
    !!boarding?.name &&
    boarding.code !== fromStationCode &&
    boarding.name.toLowerCase() !== fromStationName.toLowerCase();
  return (
    <>
      {isMoved && (
        <View accessibilityRole="alert" aria-live="assertive" style={theme.style('px-4 py-3 bg-warningSoft')}>
          <Text
            textKey={directTexts.RouteDoesntStopAtNearest}
            args={[quote?.routeStations?.[0]?.shortName ?? '', readable(boarding.name) ?? '']}
            type="body-4"
          />
        </View>
      )}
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
    </>
  );
}
