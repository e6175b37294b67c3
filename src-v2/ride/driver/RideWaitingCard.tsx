/*
 * Lays out the classic driver card, and holds the props and width limits that the modern one
 * shares. Name, rating and vehicle facts stand in a column that may shrink to `LEAST_WIDTH`; the
 * picture with the plate, or the plate alone, stands beside it or wraps below. If the ride type
 * can be changed, the tier is a button; if not, it joins the facts.
 */
import { useWindowDimensions, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { rideLabels } from '../ride-labels';
import { DriverPhoto } from './DriverPhoto';
import { DriverProfileLink } from './DriverProfileLink';
import { HeroVehicleWithPlate } from './HeroVehicleWithPlate';
import { Rating } from './Rating';
import { VehicleMetaLine } from './VehicleMetaLine';
import { VehicleNumberPlate } from './VehicleNumberPlate';
import { vehicleInWords } from './vehicle-in-words';

/**
 * Filled by `DriverCardSlot`, where blanks stand for what isn't known before a ride exists. Both
 * designs have to cope with them.
 */
export interface RideWaitingCardProps {
  serviceTierName: string;
  /**
   * The name of the booked service tier until there is a driver.
   */
  driverName: string;
  vehicleModel?: string;
  vehicleColor: string;
  driverImage?: string;
  /**
   * Undefined hides the rating. A 0 is shown.
   */
  driverRating?: number;
  numberOfSeats: number;
  /**
   * When empty, no plate is drawn.
   */
  vehicleNumber: string;
  /**
   * Also names the vehicle's picture in this card, so it needs a value even when the booking gives
   * none.
   */
  vehicleServiceType: string;
  rideId?: string;
  /** Missing where the ride type can't be changed. */
  onServiceTierPress?(): void;
}

const texts = defineTexts({ ChangeRideType: 'Change ride type' });

/** On a narrower screen the pictures give way to the driver's name and the plate. */
export const ROOMY_WIDTH = 360;
/** With less room for the driver's name, as on an enlarged page, the plate stands below it. */
export const LEAST_WIDTH = 100;

/**
 * The name shrinks and is cut to one line, so the arrow stays visible beside a long one. The
 * button is 28 high, and the hit slop of 8 above and below makes it 44 to the touch.
 */
function TierButton({ name, onPress }: { name: string; onPress(): void }) {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <Pressable
      testID="service-tier-btn"
      eventName="service-tier-btn"
      accessibilityRole="button"
      accessibilityHint={t(texts.ChangeRideType)}
      hitSlop={8}
      onPress={onPress}
      style={theme.style('flex-row items-center shrink gap-0.5 h-7 ps-2.5 pe-1.5 rounded-full bg-fill')}
    >
      <Text textWithoutTranslation={name} type="body-4" numberOfLines={1} style={theme.style('shrink')} />
      <LineIcon name="chevron-down" size={14} />
    </Pressable>
  );
}

/** Who comes, and in which vehicle. */
export function RideWaitingCard(card: RideWaitingCardProps) {
  const t = useTranslate();
  const { driverName, driverRating, vehicleModel, vehicleColor, serviceTierName, numberOfSeats } = card;
  const { rideId, vehicleServiceType, onServiceTierPress } = card;
  // Decides on both pictures at once: below the limit the driver's photo goes as well as the
  // vehicle's.
  const isRoomy = useWindowDimensions().width >= ROOMY_WIDTH;
  const vehicle = vehicleInWords(t, vehicleColor, vehicleModel);
  // The tier is left out where the button already names it. With a vehicle "White Swift" and a
  // tier "Mini", the line holds both without a handler, and only "White Swift" with one. The
  // filter also drops an empty vehicle, which would otherwise leave a lone dot before the seats.
  const facts = [vehicle, onServiceTierPress ? '' : serviceTierName].filter(Boolean);
  // A tall column is centred against the picture, but a lone plate lines up with the top, next to
  // the name.
  return (
    <View
      testID="driver-card"
      style={tailwind.style('flex-row flex-wrap gap-3', isRoomy ? 'items-center' : 'items-start')}
    >
      <View style={[tailwind.style('flex-1 gap-1.5'), { minWidth: LEAST_WIDTH }]}>
        <View style={tailwind.style('flex-row items-center gap-2.5')}>
          {isRoomy && <DriverPhoto uri={card.driverImage} name={driverName} size={48} />}
          <View style={tailwind.style('flex-1 gap-0.5')}>
            <DriverProfileLink rideId={rideId} vehicleServiceType={vehicleServiceType}>
              <Text textWithoutTranslation={driverName} type="callout" numberOfLines={2} />
            </DriverProfileLink>
            <View style={tailwind.style('flex-row flex-wrap items-center gap-2')}>
              {driverRating !== undefined && <Rating value={driverRating} />}
              {onServiceTierPress && <TierButton name={serviceTierName} onPress={onServiceTierPress} />}
            </View>
          </View>
        </View>
        <VehicleMetaLine
          textParts={facts}
          numberOfSeats={numberOfSeats}
          accessibilityLabel={t(rideLabels.VehicleWithSeats, [facts.join(', '), numberOfSeats])}
        />
      </View>
      {isRoomy ? (
        <HeroVehicleWithPlate
          image={card.vehicleServiceType}
          width={124}
          height={72}
          vehicleNumber={card.vehicleNumber}
        />
      ) : (
        <VehicleNumberPlate vehicleNumber={card.vehicleNumber} />
      )}
    </View>
  );
}
