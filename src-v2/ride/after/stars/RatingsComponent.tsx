import { View } from 'react-native';
import { hapticEffect } from '@/design/press/haptics';
import { getTranslationString as t } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { rideLabels } from '../../ride-labels';
import { RatingStar } from './RatingStar';

const DEFAULT_STAR_SIZE = 32;
const SMALLEST_PRESS_WIDTH = 44;
const MARGIN = 8;

interface RatingsComponentProps {
  /** The stars given; below 1 there are none yet. */
  rating: number;
  setRating(rating: number): void;
  isInteractive?: boolean;
  /** Drops the chosen answers when the stars change, since each number of stars has its own questions. */
  clearSubmitApiData?(): void;
  /** Without a size, small stars spread over the whole width. */
  starSize?: number;
}

/** Five stars to choose from. */
export function RatingsComponent(props: RatingsComponentProps) {
  const { rating, setRating, isInteractive = true, clearSubmitApiData, starSize } = props;
  const choose = (place: number) => {
    hapticEffect('selection');
    screenReader.announce(t(rideLabels.RatedStar, [place]));
    if (!isInteractive || place === rating) return;
    setRating(place);
    clearSubmitApiData?.();
  };
  return (
    <View
      accessibilityRole="radiogroup"
      style={[
        { flexDirection: 'row' },
        starSize
          ? // The outer stars' empty room may lie beyond the edge, so that the smallest phones hold all five in a row.
            { flexWrap: 'wrap', justifyContent: 'center', gap: MARGIN, marginHorizontal: -MARGIN }
          : { justifyContent: 'space-between', gap: 20 },
      ]}
    >
      {[1, 2, 3, 4, 5].map(place => (
        <RatingStar
          key={place}
          place={place}
          rating={Math.max(0, rating)}
          size={starSize ?? DEFAULT_STAR_SIZE}
          width={starSize && Math.max(SMALLEST_PRESS_WIDTH, starSize + MARGIN)}
          onPress={() => choose(place)}
        />
      ))}
    </View>
  );
}
