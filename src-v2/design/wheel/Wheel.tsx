/*
 * Fits a wheel picker from a library to the app's theme and to the shared wheel props. The caller
 * owns the value: a turn is reported through `onChange`, and the new value comes back as a prop.
 */
import Picker from '@quidone/react-native-wheel-picker';
import { View } from 'react-native';
import { typography } from '../styling/typography';
import { useTheme } from '../theme/theme';
import { WHEEL_ITEM_HEIGHT, type WheelProps } from './wheel-props';

/** A column that is turned until the wanted value stands in its middle. */
export function Wheel<Value extends string | number>({
  options,
  value,
  onChange,
  label,
  flex = 1,
  testID,
}: WheelProps<Value>) {
  const theme = useTheme();
  // The picker fills this box, so `flex` decides how wide the column is beside others.
  return (
    <View style={{ flex }} accessibilityLabel={label} testID={testID}>
      <Picker
        data={options}
        value={value}
        onValueChanged={({ item }) => onChange(item.value)}
        width="100%"
        itemHeight={WHEEL_ITEM_HEIGHT}
        visibleItemCount={5}
        enableScrollByTapOnItem
        itemTextStyle={[typography['subhead-1'], { color: theme.text }]}
        overlayItemStyle={{ backgroundColor: 'transparent' }}
      />
    </View>
  );
}
