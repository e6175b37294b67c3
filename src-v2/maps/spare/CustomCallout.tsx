import { StyleSheet, View } from 'react-native';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { distanceAwayText } from '../route/display-distance';
import { ROUTE_START_MARKER_ID } from '../route/route-ids';

const LONGEST_DESCRIPTION = 10;

interface CustomCalloutProps {
  /** The id of the marker that it stands over. */
  routeId: string;
  description: string;
  /** The ride's distances, in metres. */
  pickupDistance?: number;
  distanceMoved?: number;
}

/**
 * A small bubble over a route's marker: how far away the driver is, else the
 * start of the marker's description.
 */
export function CustomCallout({
  routeId,
  description,
  pickupDistance = 0,
  distanceMoved = 0,
}: CustomCalloutProps) {
  const letters = [...description];
  const shortened =
    letters.length > LONGEST_DESCRIPTION
      ? `${letters.slice(0, LONGEST_DESCRIPTION).join('')}...`
      : description;
  const isDriver = pickupDistance > 0 && routeId === ROUTE_START_MARKER_ID;
  return (
    <View style={styles.bubble}>
      <Text
        textWithoutTranslation={isDriver ? distanceAwayText(distanceMoved) : shortened}
        type="body-6"
        style={{ color: colors.white }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bubble: {
    minWidth: 86,
    height: 24,
    paddingHorizontal: 10,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.neutral900,
  },
});
