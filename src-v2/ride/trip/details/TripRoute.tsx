/*
 * Draws a ride's places as a column, one PlaceRow each: the pickup first, if there is one, then
 * the stops in their order. The last stop is the destination, and each row but the last draws a
 * line down towards the next mark.
 */
import { View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useRide } from '../use-ride';

interface PlaceRowProps {
  place: LocationObject;
  color: string;
  /**
   * The mark is 10 wide, so a radius of 5 makes a circle and 2 a square with soft corners.
   */
  isSquare?: boolean;
  isLast: boolean;
}

/**
 * The padding under the texts makes the row taller, which gives the line beside them room to
 * stretch.
 */
const PlaceRow = ({ place, color, isSquare = false, isLast }: PlaceRowProps) => {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row gap-3')}>
      <View style={theme.style('items-center w-4 pt-1.5')}>
        <View style={{ width: 10, height: 10, borderRadius: isSquare ? 2 : 5, backgroundColor: color }} />
        {!isLast && <View style={theme.style('flex-1 w-0.5 bg-line mt-1')} />}
      </View>
      <View style={[theme.style('flex-1'), !isLast && { paddingBottom: 14 }]}>
        <Text textWithoutTranslation={place.title} type="subhead-3" numberOfLines={1} />
        <Text textWithoutTranslation={place.subtitle} type="body-subtext" numberOfLines={1} />
      </View>
    </View>
  );
};

/** The way of the ride, from its pickup to its destination. */
export function TripRoute({ bookingId }: { bookingId: string }) {
  const theme = useTheme();
  const { source, stops } = useRide(bookingId);
  return (
    <View>
      {source && <PlaceRow place={source} color={theme.success} isLast={stops.length === 0} />}
      {stops.map((stop, i) => {
        // With two stops, the first gets a square in the text colour and the second the round mark
        // in the danger colour.
        const isLast = i === stops.length - 1;
        return (
          <PlaceRow
            key={stop.placeId ?? stop.title}
            place={stop}
            color={isLast ? theme.danger : theme.text}
            isSquare={!isLast}
            isLast={isLast}
          />
        );
      })}
    </View>
  );
}
