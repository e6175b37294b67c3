/*
 * Turns a booking and its ride into the lines about their fare. The sums are done once, by
 * computeFareBreakdown, and its result feeds the change of fare, the toll and the contribution,
 * while the deposit texts come from the booking alone. The child views return null when they have
 * nothing to show, so no check for that is needed here.
 */
import { View } from 'react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { computeFareBreakdown } from '../../fares/bill/compute-fare-breakdown';
import { depositTextsOf } from '../../fares/bill/deposit-bill';
import { ContributionBreakupView } from './ContributionBreakupView';
import { FareLine } from './FareLine';
import { FareUpdateView } from './FareUpdateView';
import { TollBreakupView } from './TollBreakupView';

interface FareLinesProps {
  booking: BookingAPIEntity;
  ride: RideAPIEntity;
}

/** What there is to say about the fare of a completed ride; often nothing. */
export function FareLines({ booking, ride }: FareLinesProps) {
  const theme = useTheme();
  const { enableSuveloFundraising } = useAppSelector(selectAppConfig).flowConfig;
  // The sign of fareDifference sets the direction below: above 0 is a rise, under 0 a fall, and 0
  // sets neither flag.
  const fare = computeFareBreakdown(booking, ride, enableSuveloFundraising);
  // A rise or fall means something only when both the final price and the estimate are there. The
  // other lines don't wait for this.
  const areFaresKnown = !!ride.computedPriceWithCurrency && !!booking.estimatedTotalFareWithCurrency;
  return (
    <View style={{ gap: 10 }}>
      {areFaresKnown && (
        <FareUpdateView
          {...fare}
          fullFareDifference={fare.absFareDifference}
          isFareIncreased={fare.fareDifference > 0}
          isFareDecreased={fare.fareDifference < 0}
        />
      )}
      <TollBreakupView
        fareBreakup={fare.fareBreakup}
        estimateTollFare={fare.estimatedFareBreakup}
        priceSymbol={fare.currency}
      />
      {depositTextsOf(booking).map(text => (
        <FareLine key={text} icon={<LineIcon name="wallet" size={20} color={theme.muted} />} text={text} />
      ))}
      <ContributionBreakupView contributionAmount={fare.tipContribution} currency={fare.currency} />
    </View>
  );
}
