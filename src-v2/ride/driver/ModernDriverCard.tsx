/*
 * Lays out the modern driver card from the same props as `RideWaitingCard`, whose width limits it
 * shares. The driver's name, the vehicle and its facts fill one column, with the vehicle's picture
 * and plate beside it, or the plate alone on a narrow screen. `driverImage` and
 * `onServiceTierPress` are not used here, so the tier is always plain text.
 */
import { useWindowDimensions, View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { rideLabels } from '../ride-labels';
import { DriverProfileLink } from './DriverProfileLink';
import { HeroVehicleWithPlate } from './HeroVehicleWithPlate';
import { getRideAssignedHeroImage } from './hero-pictures';
import { Rating } from './Rating';
import { LEAST_WIDTH, type RideWaitingCardProps, ROOMY_WIDTH } from './RideWaitingCard';
import { VehicleMetaLine } from './VehicleMetaLine';
import { VehicleNumberPlate } from './VehicleNumberPlate';
import { vehicleInWords } from './vehicle-in-words';

/** The vehicle first: that is what the rider sees coming. The driver's photo floats over the sheet. */
export function ModernDriverCard(card: RideWaitingCardProps) {
  const t = useTranslate();
  const theme = useTheme();
  // The rating is tested against undefined, not for truth, so a rating of 0 still shows.
  const { driverName, driverRating, vehicleModel, vehicleColor, serviceTierName, numberOfSeats } = card;
  // The limit counts as roomy: a window 360 wide gets the picture, one of 359 only the plate. The
  // hook renders the card again when the window changes, for example on rotation.
  const isRoomy = useWindowDimensions().width >= ROOMY_WIDTH;
  const vehicle = vehicleInWords(t, vehicleColor, vehicleModel);
  // The row may wrap. Once the text column would get less than `LEAST_WIDTH`, the picture or plate
  // moves to the next line instead of squeezing the name.
  return (
    <View
      testID="driver-card"
      style={theme.style(
        'flex-row flex-wrap gap-2',
        isRoomy ? 'items-center rounded-3xl bg-page ps-4 pe-3 py-3' : 'items-start',
      )}
    >
      <View style={[theme.style('flex-1 gap-1'), { minWidth: LEAST_WIDTH }]}>
        <DriverProfileLink rideId={card.rideId} vehicleServiceType={card.vehicleServiceType}>
          <Text textWithoutTranslation={driverName} type="subhead-700" numberOfLines={2} />
        </DriverProfileLink>
        <Text textWithoutTranslation={vehicle} type="body-1" />
        <View style={theme.style('flex-row flex-wrap items-center gap-x-2')}>
          {driverRating !== undefined && <Rating value={driverRating} />}
          <VehicleMetaLine
            textParts={[serviceTierName]}
            numberOfSeats={numberOfSeats}
            accessibilityLabel={t(rideLabels.VehicleWithSeats, [serviceTierName, numberOfSeats])}
          />
        </View>
      </View>
      {isRoomy ? (
        <HeroVehicleWithPlate
          image={getRideAssignedHeroImage(card.vehicleServiceType)}
          width={148}
          height={84}
          vehicleNumber={card.vehicleNumber}
        />
      ) : (
        <VehicleNumberPlate vehicleNumber={card.vehicleNumber} />
      )}
    </View>
  );
}
