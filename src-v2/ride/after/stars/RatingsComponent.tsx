import { View } from 'react-native';
import { hapticEffect } from '@/design/press/haptics';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { RatingStar } from './RatingStar';

export const LARGE_STAR_SIZE = 48;
const SMALLEST_PRESS_WIDTH = 44;
const MARGIN = 8;

interface RatingsComponentProps {
  /** The stars given; below 1 there are none yet. */
  rating: number;
  setRating(rating: number): void;
  starSize?: number;
}

/** Five stars to choose from. */
export function RatingsComponent({ rating, setRating, starSize = LARGE_STAR_SIZE }: RatingsComponentProps) {
  const choose = (place: number) => {
    hapticEffect('selection');
    screenReader.announce(`Rated ${place} star`);
    if (place !== rating) setRating(place);
  };
  return (
    <View
      accessibilityRole="radiogroup"
      style={{ flexDirection: 'row', justifyContent: 'center', gap: MARGIN }}
    >
      {[1, 2, 3, 4, 5].map(place => (
        <RatingStar
          key={place}
          place={place}
          rating={rating}
          size={starSize}
          width={Math.max(SMALLEST_PRESS_WIDTH, starSize + MARGIN)}
          onPress={() => choose(place)}
        />
      ))}
    </View>
  );
}
