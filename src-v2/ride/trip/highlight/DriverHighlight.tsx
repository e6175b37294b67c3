/*
 * Draws one line of praise for the driver over a gradient strip. The hook supplies the stored
 * message together with the condition it rests on; the condition picks both the two colours and
 * the way the message is read. The exported slot shows the strip with the classic driver card
 * only.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { LineIcon } from '@/design/icons/LineIcon';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { outsideTextKey } from '@/i18n/translate';
import { createRideSlot, Nothing } from '../../shared/create-ride-slot';
import { getDriverHighlightTint } from './driver-highlight';
import { useDriverHighlight } from './use-driver-highlight';

/** On Android a gradient takes no transparency from its colours, so it is given apart. */
function stopOf(rgba: string) {
  // The numbers are taken in the order they stand: "rgba(255, 98, 174, 0.24)" becomes the colour
  // rgb(255, 98, 174) with an opacity of 0.24.
  const [red, green, blue, alpha] = rgba.match(/[\d.]+/g) ?? [];
  return { stopColor: `rgb(${red}, ${green}, ${blue})`, stopOpacity: Number(alpha) };
}

function HighlightStrip({ bookingId }: { bookingId: string }) {
  // The fill of the rectangle finds its gradient by this id, so each strip needs one of its own.
  const id = useId();
  const driverHighlight = useDriverHighlight(bookingId);
  if (!driverHighlight) return null;
  const { message, conditionType } = driverHighlight;
  const [first, second] = getDriverHighlightTint(conditionType);
  // A tag's message is finished text from the settings and is shown as it is. The other messages
  // are text keys, which were stored as plain strings and have to be turned back into keys to be
  // translated.
  const words =
    conditionType === 'DRIVER_TAG'
      ? { textWithoutTranslation: message }
      : { textKey: outsideTextKey(message) };
  return (
    <View
      testID="driver-highlight"
      style={tailwind.style('flex-row items-center gap-2 px-4 py-2 rounded-xl overflow-hidden')}
    >
      <Svg width="100%" height="100%" style={StyleSheet.absoluteFill}>
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="1" y2="0">
            <Stop offset="0" {...stopOf(first)} />
            <Stop offset="1" {...stopOf(second)} />
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
      <LineIcon name="star" size={16} />
      <Text {...words} type="body-5" style={tailwind.style('flex-1')} />
    </View>
  );
}

/** The line under the classic driver card. The modern card has none. */
export const DriverHighlight = createRideSlot('driverCard', { classic: HighlightStrip, modern: Nothing });
