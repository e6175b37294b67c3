/*
 * Shows a route number on a tile of fixed size in the bus mode's colours, split into lines and
 * with a text size that depends on how many there are.
 */
import { View } from 'react-native';
import { FittedText } from '@/design/text/FittedText';
import { MODES } from '../../modes/modes';
import { routeNumberLines, routeNumberTextSize } from './route-number-lines';

/**
 * The loading placeholder in NearbyBusesRow repeats this width, the height and the radius by hand;
 * change them together.
 */
const ROUTE_TILE_WIDTH = 60;

const { background: backgroundColor, color } = MODES.bus;
const tile = {
  width: ROUTE_TILE_WIDTH,
  height: 44,
  borderRadius: 12,
  backgroundColor,
  alignItems: 'center',
  justifyContent: 'center',
  paddingHorizontal: 4,
} as const;

/** A route's number as on the front of its buses. */
export function BusRouteTile({ routeNumber }: { routeNumber: string }) {
  // The line count also sets the line limit and the text size, so all three stay in step.
  const lines = routeNumberLines(routeNumber);
  return (
    <View style={tile}>
      <FittedText
        textWithoutTranslation={lines.join('\n')}
        type="callout"
        numberOfLines={lines.length}
        minimumFontScale={0.8}
        style={[{ color, textAlign: 'center' }, routeNumberTextSize(lines.length)]}
      />
    </View>
  );
}
