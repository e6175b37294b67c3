/*
 * Draws five stars in a row and reports the place, 1 to 5, of the one pressed; the rating itself
 * is kept by the parent.
 */
import { View } from 'react-native';
import { hapticEffect } from '@/design/press/haptics';
import { RatingStar } from '@/ride/after/stars/RatingStar';

interface StarRatingProps {
  rating?: number;
  /** Also hears a press on the star that is chosen already. */
  onRatingChange?(rating: number): void;
}

export const StarRating = ({ rating = 0, onRatingChange }: StarRatingProps) => (
  <View
    accessibilityRole="radiogroup"
    style={{ flexDirection: 'row', alignSelf: 'center', width: '100%', maxWidth: 280 }}
  >
    {[1, 2, 3, 4, 5].map(place => (
      <RatingStar
        key={place}
        place={place}
        rating={rating}
        size={38}
        onPress={() => {
          hapticEffect('selection');
          // Passes the place as it is: turning a second press into one star fewer is up to the
          // parent's reducer.
          onRatingChange?.(place);
        }}
      />
    ))}
  </View>
);
