/*
 * Shows a star and the driver's rating as one item for screen readers. The formatted number is
 * made once, for both the visible text and the spoken label, so the two can't differ.
 */
import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { formatNumber } from '@/i18n/formats/numbers';
import { useTextFrom, useTranslate } from '@/i18n/translate';
import { rideLabels } from '../ride-labels';

/**
 * Drawn for a 14 by 14 view box. The box must stay so when `size` changes, as it does the scaling.
 */
const STAR = 'M7 1.2L8.7 5.1L12.9 5.5L9.8 8.3L10.6 12.4L7 10.3L3.4 12.4L4.2 8.3L1.1 5.5L5.3 5.1z';

/**
 * The outline in the fill's colour, with round joins, softens the points of the star.
 */
const SizedStarIcon = ({ size = 14 }: { size?: number }) => (
  <Svg width={size} height={size} viewBox="0 0 14 14">
    <Path d={STAR} fill="#F5A623" stroke="#F5A623" strokeWidth={1} strokeLinejoin="round" />
  </Svg>
);

/** How riders rate a driver. */
export const Rating = ({ value }: { value: number }) => {
  const t = useTranslate();
  const rating = useTextFrom(() => formatNumber(value, 1));
  return (
    <View
      accessible
      accessibilityLabel={t(rideLabels.RatedAs, [rating])}
      style={tailwind.style('flex-row items-center gap-0.5')}
    >
      <SizedStarIcon />
      <Text textWithoutTranslation={rating} type="body-1" accessible={false} />
    </View>
  );
};
