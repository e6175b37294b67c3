/*
 * Sets a label and a value on one line, both free to shrink so that long texts stay within the
 * row.
 */
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import type { Tone } from '@/design/theme/roles';
import type { FareRow } from './fare-rows';

/** A label with its value at the other end of the line. */
export const AmountRow = ({ label, value, tone }: { label: string; value: string; tone?: Tone }) => (
  <View style={tailwind.style('flex-row justify-between gap-4')}>
    <Text textWithoutTranslation={label} type="body" tone="muted" style={tailwind.style('shrink')} />
    <Text
      textWithoutTranslation={value}
      type="body-1"
      tone={tone}
      style={tailwind.style('shrink text-right')}
    />
  </View>
);

/**
 * The title serves as React key, so it must differ between the rows of one list. The rows come
 * without a container, which leaves spacing to the caller.
 */
export const CostData = ({ rows }: { rows: readonly FareRow[] }) =>
  rows.map(({ title, key, amountText }) => <AmountRow key={title} label={key} value={amountText} />);
