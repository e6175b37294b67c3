/*
 * Draws the muted, translated label above a form field, with a small gap below it.
 */
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import type { AnyTextKey } from '@/i18n/translate';

export const FieldLabel = ({ textKey }: { textKey: AnyTextKey }) => (
  <Text textKey={textKey} type="body-1" tone="muted" style={tailwind.style('mb-2')} />
);
