import { useState } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { endsLineFlags } from '@/design/layout/ends-line-flags';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';

interface VehicleMetaLineProps {
  textParts: readonly string[];
  numberOfSeats: number;
  /** The whole line for screen readers. */
  accessibilityLabel: string;
}

/**
 * Facts about a vehicle with dots between them. No line ends in a dot, however the text wraps. Browsers
 * report an item's new size but not its new place, so all items are measured anew when the height changes.
 */
export function VehicleMetaLine({ textParts, numberOfSeats, accessibilityLabel }: VehicleMetaLineProps) {
  const [tops, setTops] = useState<readonly (number | undefined)[]>([]);
  const [height, setHeight] = useState(0);
  const count = textParts.length + 1;
  const endsLine = endsLineFlags(tops, count);
  const measure = (index: number) => (event: { nativeEvent: { layout: { y: number } } }) => {
    const { y } = event.nativeEvent.layout;
    setTops(known =>
      known[index] === y ? known : Array.from({ length: count }, (_, i) => (i === index ? y : known[i])),
    );
  };
  const grey = { color: colors.gray600 };
  return (
    <View
      accessible
      accessibilityLabel={accessibilityLabel}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={tailwind.style('flex-row flex-wrap items-center')}
    >
      {textParts.map((part, i) => (
        <View key={`${part} ${height}`} onLayout={measure(i)} style={tailwind.style('flex-row max-w-full')}>
          <Text
            textWithoutTranslation={part}
            type="body-4"
            accessible={false}
            style={[grey, { flexShrink: 1 }]}
          />
          <Text
            textWithoutTranslation=" · "
            type="body-4"
            accessible={false}
            style={[grey, endsLine[i] && { opacity: 0 }]}
          />
        </View>
      ))}
      <View
        key={height}
        onLayout={measure(count - 1)}
        style={tailwind.style('flex-row items-center gap-0.5')}
      >
        <LineIcon name="user" size={13} color={colors.gray600} />
        <Text textWithoutTranslation={numberOfSeats} type="body-4" accessible={false} style={grey} />
      </View>
    </View>
  );
}
