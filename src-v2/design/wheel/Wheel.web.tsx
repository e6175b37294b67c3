import { WheelPicker } from '@ncdai/react-wheel-picker';
import '@ncdai/react-wheel-picker/style.css';
import './wheel.css';
import { typography } from '../styling/typography';
import { useTheme } from '../theme/theme';
import { WHEEL_ITEM_HEIGHT, type WheelProps } from './wheel-props';

/** Browsers have a wheel of their own: Android's starts blank there and ignores the mouse. */
export function Wheel<Value extends string | number>({
  options,
  value,
  onChange,
  label,
  flex = 1,
  testID,
}: WheelProps<Value>) {
  const { text } = useTheme();
  const { fontFamily } = typography['subhead-1'];
  const chosen = options.find(option => option.value === value);
  return (
    <div
      role="spinbutton"
      aria-label={label}
      aria-valuenow={options.findIndex(option => option.value === value)}
      aria-valuetext={chosen?.label}
      data-testid={testID}
      style={{ flex, minWidth: 0, color: text, fontFamily }}
    >
      <WheelPicker
        options={[...options]}
        value={value}
        onValueChange={onChange}
        visibleCount={16}
        optionItemHeight={WHEEL_ITEM_HEIGHT}
      />
    </div>
  );
}
