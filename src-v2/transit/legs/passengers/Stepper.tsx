/*
 * Draws a minus button, a two-digit count and a plus button, and tells the parent about each
 * press. The count is the parent's `value` if there is one, and the component's own state
 * otherwise. A press runs through `step`, which stores the new count, calls the callbacks and
 * plans the spoken message. The limits work only by switching the buttons off: `step` itself
 * doesn't clamp.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { spokenFare, passengerTexts as texts } from './passenger-texts';

/** Colours of a screen that doesn't follow the theme, as the shuttle's. */
export interface PaymentFooterUIConfig {
  backgroundColor?: string;
  secondaryBackgroundColor?: string;
  secondaryTextColor?: string;
}

interface StepperProps {
  /** Without it the stepper counts by itself, from `defaultValue`. */
  value?: number;
  defaultValue?: number;
  minValue?: number;
  maxValue?: number;
  disabled?: boolean;
  /**
   * Gets the new count, and not the difference.
   */
  onChange?(value: number): void;
  onIncrement?(): void;
  onDecrement?(): void;
  /** What is counted and what one costs, for screen readers. */
  label?: string;
  /**
   * Goes into the buttons' spoken labels only; it isn't drawn.
   */
  price?: number;
  paymentFooterUIConfig?: PaymentFooterUIConfig;
  height?: number;
  backgroundColor?: string;
}

export const stepperIds = {
  decrease: '46b4c8aa-8bfd-4787-8529-9063687d90d7',
  increase: '09d3561a-ddcb-4a1c-ae02-c6727282e702',
};

/** Lets the screen reader say the pressed button first. */
const ANNOUNCE_AFTER_MS = 100;

/** Counts tickets up and down. */
export function Stepper({
  value,
  defaultValue = 0,
  minValue = 1,
  maxValue = 99,
  label = '',
  price = 0,
  height = 44,
  ...props
}: StepperProps) {
  const theme = useTheme();
  const t = useTranslate();
  const [own, setOwn] = useState(defaultValue);
  const count = value ?? own;
  // Each colour falls back to the theme by itself, so a config may set just one of them.
  const { secondaryBackgroundColor = theme.fill, secondaryTextColor: color = theme.text } =
    props.paymentFooterUIConfig ?? {};

  // With `value` at 2, plus calls `onChange(3)` and then `onIncrement`. The own state becomes 3 as
  // well, but the display stays at 2 until the parent passes another `value`.
  const step = (isUp: boolean) => {
    const next = count + (isUp ? 1 : -1);
    setOwn(next);
    props.onChange?.(next);
    (isUp ? props.onIncrement : props.onDecrement)?.();
    // The text is translated at the press, and only the announcement waits. Without a label there
    // is nothing to name, so nothing is said.
    if (label)
      setTimeout(
        screenReader.announce,
        ANNOUNCE_AFTER_MS,
        t(isUp ? texts.OneTicketAdded : texts.OneTicketRemoved, [label]),
      );
  };
  const button = (isUp: boolean) => {
    const id = isUp ? stepperIds.increase : stepperIds.decrease;
    // The comparisons also hold outside the limits: a count of 0 with a minimum of 1 leaves only
    // plus working.
    const isOff = props.disabled || (isUp ? count >= maxValue : count <= minValue);
    return (
      <Pressable
        testID={id}
        eventName={id}
        accessibilityRole="button"
        accessibilityLabel={t(isUp ? texts.IncrementTicketCount : texts.DecrementTicketCount, [
          label,
          spokenFare(price),
        ])}
        importantForAccessibility={isOff && !isUp ? 'no-hide-descendants' : 'auto'}
        disabled={isOff}
        onPress={() => step(isUp)}
        style={theme.style('w-11 h-full items-center justify-center', isOff && 'opacity-30')}
      >
        <LineIcon name={isUp ? 'plus' : 'minus'} size={18} color={color} />
      </Pressable>
    );
  };
  // A count of 3 is drawn as "03", while the group's label gets the plain number.
  return (
    <View
      style={[
        theme.style('flex-row items-center rounded-2xl'),
        { height, backgroundColor: props.backgroundColor ?? secondaryBackgroundColor },
      ]}
    >
      {button(false)}
      <View accessible role="group" accessibilityLabel={t(texts.TicketsSelectedFor, [count, label])}>
        <Text
          textWithoutTranslation={String(count).padStart(2, '0')}
          type="callout"
          style={[theme.style('min-w-6 text-center'), { color }]}
        />
      </View>
      {button(true)}
    </View>
  );
}
