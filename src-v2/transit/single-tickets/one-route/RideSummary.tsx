/*
 * Stacks the card of the bus, the disclaimer for its service tier and a payment banner in one
 * scrolling column.
 */
import { ScrollView } from 'react-native';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { useTheme } from '@/design/theme/theme';
import { InAppUpiBanner } from '@/payments/upi/InAppUpiBanner';
import { DisclaimerBox } from '../DisclaimerBox';
import { BusTransitInfoCard } from './BusTransitInfoCard';

export interface RideSummaryProps {
  source: TransportStation;
  routeCode: string;
  serviceTier?: string;
  serviceName?: string;
  lastStop?: string;
  /**
   * Matters to the banner alone, which gets 'bus_otp' when this is true and 'single_mode_bus' when
   * it is false or absent. RideSummary takes it out before it hands the rest to the card.
   */
  isByBusCode?: boolean;
}

/** What the rider gets for the fare, once both stops are chosen. */
export function RideSummary({ isByBusCode, ...ride }: RideSummaryProps) {
  const theme = useTheme();
  return (
    <ScrollView style={theme.style('flex-1')} contentContainerStyle={theme.style('gap-3 pb-4')}>
      <BusTransitInfoCard {...ride} />
      <DisclaimerBox legmode="Bus" serviceTiers={[ride.serviceTier]} />
      <InAppUpiBanner isEligible screen={isByBusCode ? 'bus_otp' : 'single_mode_bus'} />
    </ScrollView>
  );
}
