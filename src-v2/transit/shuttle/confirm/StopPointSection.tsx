/*
 * Shows the two ends of the ride as rows, pickup above drop, each with its time and the walk that
 * belongs to it. The stops, names and times come from the confirm selection, while the rider's own
 * two places come in as props. `walkBetween` measures from a place to its stop and yields text or
 * undefined, and `StopRow` leaves out the walk line when there is none.
 */
import { View } from 'react-native';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import type { LocationObject } from '@/app/session/places';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatDistance } from '@/i18n/formats/distance';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { placeLabel } from '../search/commit-selection';
import { shuttleTexts as texts } from '../shuttle-texts';
import type { ShuttleConfirmSelection } from './use-shuttle-confirm-selection';

/** Less than that is no walk worth telling. */
const SHORTEST_WALK = 30;

function walkBetween(place: LocationObject | undefined, stop: TransportStation | undefined) {
  // A walk needs both ends: a place with coordinates and a stop that was found by its code.
  // Otherwise the row shows no walk at all, not a walk of zero.
  if (!place?.lat || !place.lng || !stop) return undefined;
  // Rounded before the comparison, so 29.6 metres becomes 30 and is told, while 29.4 becomes 29
  // and is left out.
  const metres = Math.round(distanceMetres({ lat: place.lat, lon: place.lng }, stop));
  return metres < SHORTEST_WALK ? undefined : formatDistance(metres, 'Meter');
}

interface StopRowProps {
  isSource: boolean;
  name: string;
  time?: string;
  walk?: string;
  /**
   * Where the walk leads: the boarding stop in the first row, the rider's destination in the
   * second.
   */
  walkName: string;
}

/**
 * The marker tells the ends apart by shape as well as colour: round for the pickup, nearly square
 * for the drop.
 */
function StopRow({ isSource, name, time, walk, walkName }: StopRowProps) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-3 py-2.5')}>
      <View
        style={theme.style(
          'w-3 h-3 border-4',
          isSource ? 'rounded-full border-success' : 'rounded-sm border-danger',
        )}
      />
      <View style={theme.style('flex-1')}>
        <Text textWithoutTranslation={name} type="subhead-3" numberOfLines={1} />
        {walk && (
          <Text
            textKey={texts.ShuttleWalkFromStop}
            args={[walk, walkName]}
            type="body-4"
            tone="muted"
            numberOfLines={2}
          />
        )}
      </View>
      <Text textWithoutTranslation={time} type="body-700" />
    </View>
  );
}

interface StopPointSectionProps {
  trip: ShuttleConfirmSelection;
  /** Where the rider comes from and goes to. */
  source?: LocationObject;
  /**
   * May be absent, like `source`. The row then still shows its stop and time, only without a walk.
   */
  destination?: LocationObject;
}

/** Where the rider boards and gets off, and how far they walk on both sides. */
export function StopPointSection({ trip, source, destination }: StopPointSectionProps) {
  const theme = useTheme();
  return (
    <View testID="shuttle-stops" style={theme.style('px-4 py-1 rounded-2xl border border-line')}>
      <StopRow
        isSource
        name={trip.displaySourceName}
        time={trip.pickupTime}
        walk={walkBetween(source, trip.routeSourceStop)}
        walkName={trip.displaySourceName}
      />
      <View style={theme.style('h-px ml-6 bg-line')} />
      <StopRow
        isSource={false}
        name={trip.displayDestinationName}
        time={trip.dropTime}
        walk={walkBetween(destination, trip.routeDestinationStop)}
        walkName={placeLabel(destination)}
      />
    </View>
  );
}
