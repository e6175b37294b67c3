/*
 * Shows a finished rating as a row of stars that can't be pressed. A screen reader meets the row
 * as a single image with one label, not as separate stars. The text for that label is exported
 * because the pressable stars use it too.
 */
import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { lineIcons } from '@/design/icons/line-icons';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';

export const starTexts = defineTexts({ StarsOutOf: '{0} of {1} stars' });

interface StarProps {
  /**
   * Colours the outline in either case, and the inside only when the star is given.
   */
  color: string;
  size: number;
  /** A star that isn't given is hollow, since grey and gold look alike to some. */
  isGiven: boolean;
}

export const Star = ({ color, size, isGiven }: StarProps) => (
  <Svg width={size} height={size} viewBox="2 2 20 20">
    <Path
      d={lineIcons.star[0]}
      fill={isGiven ? color : 'none'}
      stroke={color}
      strokeWidth={1.5}
      strokeLinejoin="round"
    />
  </Svg>
);

/** The stars that a ride was given. */
export function StarRating({
  rating = 0,
  total = 5,
  size = 21,
}: {
  /**
   * Fractions aren't drawn: 3.6 gives three gold stars, since 4 <= 3.6 is false, while the label
   * still says 3.6.
   */
  rating?: number;
  total?: number;
  size?: number;
}) {
  const t = useTranslate();
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={t(starTexts.StarsOutOf, [rating, total])}
      style={{ flexDirection: 'row', gap: 2, paddingBottom: 3 }}
    >
      {Array.from({ length: total }, (_, i) => i + 1).map(place => (
        <Star
          key={place}
          size={size}
          isGiven={place <= rating}
          color={place <= rating ? '#FBC504' : '#A5ABB6'}
        />
      ))}
    </View>
  );
}
