import { type StyleProp, View, type ViewStyle } from 'react-native';
import { tailwind } from '../styling/utility-classes';
import { velkaRombuColors } from '../tokens/velka-rombu-colors';
import { Text } from './Text';

const { greyMid } = velkaRombuColors.recovered;

const Line = () => <View style={{ flex: 1, height: 1, backgroundColor: greyMid }} />;

/** The word "or" between two ways to go on. */
export const OrSeparator = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <View style={[tailwind.style('flex-row items-center justify-center gap-3'), style]}>
    <Line />
    <Text textKey="Or" type="body" tone="muted" />
    <Line />
  </View>
);
