/*
 * Lays out one row: on the left the driver's photo, name and rating above a line of facts about
 * the vehicle, on the right the vehicle's picture with its plate. Everything shown comes in
 * through the props, and nothing is fetched or kept here.
 */
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { rideLabels } from '../../ride-labels';
import { DriverPhoto } from './DriverPhoto';
import { HeroVehicleWithPlate } from './HeroVehicleWithPlate';
import { Rating } from './Rating';
import { VehicleMetaLine } from './VehicleMetaLine';

export interface RideWaitingCardProps {
  serviceTierName: string;
  driverName: string;
  vehicleModel?: string;
  vehicleColor: string;
  driverImage?: string;
  /**
   * Only undefined hides the rating, so a value of 0 is still shown.
   */
  driverRating?: number;
  numberOfSeats: number;
  vehicleNumber: string;
  /**
   * Names the picture of the vehicle, while serviceTierName is the text the rider reads.
   */
  vehicleServiceType: string;
}

/** Who comes, and in which vehicle. */
export function RideWaitingCard(card: RideWaitingCardProps) {
  const t = useTranslate();
  const { driverName, driverRating, vehicleModel = '', vehicleColor, serviceTierName, numberOfSeats } = card;
  // Empty parts drop out, so that neither the line nor the spoken label gets a stray separator.
  // “White” without a model and the tier “Sedan” give two facts, “White” and “Sedan”; without a
  // colour too, only “Sedan” is left.
  const facts = [`${vehicleColor} ${vehicleModel}`.trim(), serviceTierName].filter(Boolean);
  return (
    <View testID="driver-card" style={tailwind.style('flex-row items-center gap-3')}>
      <View style={tailwind.style('flex-1 gap-1.5')}>
        <View style={tailwind.style('flex-row items-center gap-2.5')}>
          <DriverPhoto uri={card.driverImage} name={driverName} size={48} />
          <View style={tailwind.style('flex-1')}>
            <Text textWithoutTranslation={driverName} type="callout" numberOfLines={1} />
            {driverRating !== undefined && <Rating value={driverRating} />}
          </View>
        </View>
        <VehicleMetaLine
          textParts={facts}
          numberOfSeats={numberOfSeats}
          accessibilityLabel={t(rideLabels.VehicleWithSeats, [facts.join(', '), numberOfSeats])}
        />
      </View>
      <HeroVehicleWithPlate
        image={card.vehicleServiceType}
        width={124}
        height={72}
        vehicleNumber={card.vehicleNumber}
      />
    </View>
  );
}
