import { Shimmer } from '@/design/loading/Shimmer';
import type { TextType } from '@/design/styling/typography';
import { Text } from '@/design/text/Text';
import type { Tone } from '@/design/theme/roles';
import { formatInOwnCurrency } from '@/i18n/formats/money';

/** Holds the place of a fare that is on its way. */
export const ShimmerEffect = ({ width = 40, height = 10 }: { width?: number; height?: number }) => (
  <Shimmer width={width} height={height} borderRadius={6} />
);

/** A fare, rupees without paise, as cards and ticket headers show it. A placeholder while there is none. */
export function TransitCost({
  cost,
  type = 'callout-1',
  tone,
}: {
  cost?: number | null;
  type?: TextType;
  tone?: Tone;
}) {
  if (typeof cost !== 'number') return <ShimmerEffect height={22} />;
  return <Text textWithoutTranslation={formatInOwnCurrency(cost)} type={type} tone={tone} />;
}
