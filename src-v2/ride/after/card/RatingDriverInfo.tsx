/*
 * Shows the driver being rated: photo, shortened name, and the service tier with an air
 * conditioning mark where that applies. It holds no state and works from whatever part of the
 * driver's data is there.
 */
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { AirConditioning } from '../../driver/AirConditioning';
import { DriverPhoto } from '../../driver/DriverPhoto';
import { truncateDriverName } from '../../driver/profile/driver-facts';
import { useDriverPhotoUri } from '../../driver/use-driver-photo-uri';
import { rideLabels } from '../../ride-labels';

/**
 * All fields are optional, so a ride with gaps in its data still fits.
 */
export interface RatedDriver {
  driverName?: string;
  vehicleVariant?: string;
  serviceTierName?: string;
  isAcRide?: boolean;
  /** A photo as the backend names it. */
  driverImage?: string;
}

interface RatingDriverInfoProps {
  driver: RatedDriver;
  showAcOrNonACIconOrText: boolean;
}

/** Whom the rider rates. */
export function RatingDriverInfo({ driver, showAcOrNonACIconOrText }: RatingDriverInfoProps) {
  const t = useTranslate();
  // The defaults apply to undefined fields. A missing variant becomes an empty text, which
  // `toLowerCase` below can handle, and a missing `isAcRide` is shown as no air conditioning.
  const { driverName, vehicleVariant = '', serviceTierName, isAcRide = false, driverImage } = driver;
  const photo = useDriverPhotoUri(driverImage);
  const firstName = truncateDriverName(driverName);
  // Ignores case and looks anywhere in the name, so `AUTO_RICKSHAW` counts as an auto. Autos get
  // no air conditioning mark, even when `showAcOrNonACIconOrText` is on. The line beside the mark
  // prefers the tier's name and falls back to the variant.
  const isAuto = vehicleVariant.toLowerCase().includes('auto');
  return (
    <View style={tailwind.style('flex-row items-center justify-center gap-3')}>
      <DriverPhoto uri={photo} name={driverName} size={52} />
      <View style={tailwind.style('shrink')}>
        <Text
          textWithoutTranslation={firstName}
          accessibilityLabel={t(rideLabels.DriverNamed, [firstName])}
          type="subhead-700"
          numberOfLines={1}
        />
        <View style={tailwind.style('flex-row items-center gap-1')}>
          {showAcOrNonACIconOrText && !isAuto && <AirConditioning isOn={isAcRide} />}
          <Text
            textWithoutTranslation={serviceTierName ?? vehicleVariant}
            numberOfLines={1}
            type="body-subtext"
          />
        </View>
      </View>
    </View>
  );
}
