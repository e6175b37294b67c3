import { WheelPicker } from '@ncdai/react-wheel-picker';
import '@ncdai/react-wheel-picker/style.css';
import { type KeyboardEvent, useLayoutEffect, useRef, useState } from 'react';
import './wheel.css';
import { typography } from '../styling/typography';
import { useTheme } from '../theme/theme';
import { WHEEL_ITEM_HEIGHT, type WheelProps } from './wheel-props';

/**
 * The list as it was given, as long as it and the value stay the same: with each new one, the kit turns
 * the wheel back to its value. Only then do its keys learn of a new value; else they would take the way
 * back to the first one for no change.
 */
function useKeptOptions<Option>(options: readonly Option[], value: unknown) {
  const said = JSON.stringify([options, value]);
  const [kept, setKept] = useState(() => ({ said, options: [...options] }));
  if (kept.said !== said) setKept({ said, options: [...options] });
  return kept.options;
}

const steps: Partial<Record<string, number>> = { ArrowUp: -1, ArrowDown: 1 };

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
  const place = useRef<HTMLDivElement>(null);
  const keptOptions = useKeptOptions(options, value);
  const index = options.findIndex(option => option.value === value);
  const valueText = options[index]?.label ?? '';
  // Set on the element by hand, because the kit takes no properties for the one that gets the focus.
  useLayoutEffect(() => {
    const said = {
      role: 'spinbutton',
      'aria-label': label,
      'aria-valuenow': String(index),
      'aria-valuetext': valueText,
    };
    const wheel = place.current?.querySelector('[data-rwp]');
    for (const [name, words] of Object.entries(said)) wheel?.setAttribute(name, words);
  }, [label, index, valueText]);

  /**
   * The kit turns the wheel first, and loses presses that come meanwhile: it may then show
   * another value than the chosen one.
   */
  function chooseByKey(event: KeyboardEvent) {
    const step = steps[event.key];
    if (!step) return;
    event.preventDefault();
    event.stopPropagation();
    const next = options[index + step];
    if (next) onChange(next.value);
  }

  return (
    <div
      ref={place}
      data-testid={testID}
      onKeyDownCapture={chooseByKey}
      style={{ flex, minWidth: 0, color: text, fontFamily }}
    >
      <WheelPicker
        options={keptOptions}
        value={value}
        onValueChange={onChange}
        visibleCount={16}
        optionItemHeight={WHEEL_ITEM_HEIGHT}
      />
    </div>
  );
}
