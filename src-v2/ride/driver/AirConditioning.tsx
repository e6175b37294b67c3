/*
 * Draws a small snowflake, struck through when `isOn` is false, with a spoken label to match. The
 * colour changes too, but the stroke tells the two apart without it.
 */
import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { rideLabels } from '../ride-labels';

const SNOWFLAKE =
  'M12 3v18M4.200 7.500l15.600 9M19.800 7.500l-15.600 9M9.500 4.500L12 7l2.500-2.500M9.500 19.500L12 17l2.500 2.500';
/**
 * Appended straight to SNOWFLAKE. It must begin with an absolute M, which starts a new line
 * wherever the last one ended.
 */
const CROSSED = 'M4 4l16 16';

export const AirConditioning = ({ isOn }: { isOn: boolean }) => {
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
