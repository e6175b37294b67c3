import { View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { useRide } from '../use-ride';

interface PlaceRowProps {
  place: LocationObject;
  color: string;
  isSquare?: boolean;
  isLast: boolean;
}

const PlaceRow = ({ place, color, isSquare = false, isLast }: PlaceRowProps) => (
  <View style={tailwind.style('flex-row gap-3')}>
    <View style={tailwind.style('items-center w-4 pt-1.5')}>
      <View style={{ width: 10, height: 10, borderRadius: isSquare ? 2 : 5, backgroundColor: color }} />
      {!isLast && <View style={tailwind.style('flex-1 w-0.5 bg-neutral400 mt-1')} />}
    </View>
    <View style={[tailwind.style('flex-1'), !isLast && { paddingBottom: 14 }]}>
      <Text textWithoutTranslation={place.title} type="subhead-3" numberOfLines={1} />
      <Text textWithoutTranslation={place.subtitle} type="body-subtext" numberOfLines={1} />
    </View>
  </View>
);

/** The way of the ride, from its pickup to its destination. */
export function TripRoute({ bookingId }: { bookingId: string }) {
  const { source, stops } = useRide(bookingId);
  return (
    <View>
      {source && <PlaceRow place={source} color={colors.green700} isLast={stops.length === 0} />}
      {stops.map((stop, i) => {
        const isLast = i === stops.length - 1;
        return (
          <PlaceRow
            key={stop.placeId ?? stop.title}
            place={stop}
            color={isLast ? colors.red800 : colors.neutral900}
            isSquare={!isLast}
            isLast={isLast}
          />
        );
      })}
    </View>
  );
}
