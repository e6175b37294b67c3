/*
 * Draws a decorative dashed line from small views, hidden from screen readers.
 */
import { View } from 'react-native';

/**
 * Forty dashes of 4 take 160; at a width of 360, the other 200 become 39 gaps of about 5.1.
 */
const dashes = Array.from({ length: 40 }, (_, place) => place);

/** Forty short dashes over the full width. */
export const DashedLine = ({ color = '#FFFFFF' }: { color?: string }) => (
  <View aria-hidden style={{ flexDirection: 'row', justifyContent: 'space-between', paddingVertical: 2 }}>
    {dashes.map(place => (
      <View key={place} style={{ width: 4, height: 1, backgroundColor: color }} />
    ))}
  </View>
);
