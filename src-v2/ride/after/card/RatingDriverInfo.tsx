import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { DriverPhoto } from '../../driver/DriverPhoto';
import { truncateDriverName } from '../../driver/profile/driver-facts';
import { useDriverPhotoUri } from '../../driver/use-driver-photo-uri';
import { rideLabels } from '../../ride-labels';

const SNOWFLAKE =
  'M12 3v18M4.200 7.500l15.600 9M19.800 7.500l-15.600 9M9.500 4.500L12 7l2.500-2.500M9.500 19.500L12 17l2.500 2.500';
const CROSSED = 'M4 4l16 16';

const AirConditioning = ({ isOn }: { isOn: boolean }) => {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={isOn ? t(rideLabels.AcLogoImage) : t(rideLabels.NonAcLogoImage)}
    >
      <Svg width={16} height={16} viewBox="0 0 24 24" fill="none">
        <Path
          d={isOn ? SNOWFLAKE : SNOWFLAKE + CROSSED}
          stroke={isOn ? theme.info : theme.faint}
          strokeWidth={2}
          strokeLinecap="round"
        />
      </Svg>
    </View>
  );
};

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
  const { driverName, vehicleVariant = '', serviceTierName, isAcRide = false, driverImage } = driver;
  const photo = useDriverPhotoUri(driverImage);
  const firstName = truncateDriverName(driverName);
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
