/*
 * Stacks the bus's details, a disclaimer and a payment banner in one scrolling column. It holds no
 * state and passes its props on to the parts.
 */
import { ScrollView } from 'react-native';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { useTheme } from '@/design/theme/theme';
import { InAppUpiBanner } from '@/payments/upi/InAppUpiBanner';
import { DisclaimerBox } from '../../booking/direct/DisclaimerBox';
import { BusTransitInfoCard } from './BusTransitInfoCard';

export interface RideSummaryProps {
  source: TransportStation;
  routeCode: string;
  /**
   * May be absent. The disclaimer box then gets a list whose one entry is undefined, not an empty
   * list.
   */
  serviceTier?: string;
  serviceName?: string;
  /**
   * The name of the stop, not its code.
   */
  lastStop?: string;
}

/** What the rider gets for the fare, once both stops are chosen. */
export function RideSummary({ source, routeCode, serviceTier, serviceName, lastStop }: RideSummaryProps) {
  const theme = useTheme();
  return (
    <ScrollView style={theme.style('flex-1')} contentContainerStyle={theme.style('gap-3 pb-4')}>
      <BusTransitInfoCard {...{ source, routeCode, serviceTier, serviceName, lastStop }} />
      <DisclaimerBox legmode="Bus" serviceTiers={[serviceTier]} />
      <InAppUpiBanner isEligible screen="journey_info" />
    </ScrollView>
  );
}
