/*
 * Draws three grey cards in place of a list that is still loading. The circle is centred at 44
 * with a radius of 26, so it ends at 70 and leaves a gap of 16 before the bars at 86.
 */
import { View } from 'react-native';
import { Circle, ContentLoader, Rect } from '@/design/loading/ContentLoader';
import { tailwind } from '@/design/styling/utility-classes';
import { useTranslate } from '@/i18n/translate';

/** The outline of three cards, which the saved places borrow too. */
export function DriverCardShimmer() {
  // Needed for the label, as the bare shapes tell a screen reader nothing.
  const t = useTranslate();
  return (
    <View
      testID="state-loading"
      role="progressbar"
      aria-label={t('Loading')}
      style={tailwind.style('p-4 gap-4')}
    >
      {[1, 2, 3].map(card => (
        <ContentLoader key={card} height={80}>
          <Rect width="100%" height={80} rx={16} />
          <Circle cx={44} cy={40} r={26} />
          <Rect x={86} y={18} width={120} height={16} rx={4} />
          <Rect x={86} y={42} width={60} height={24} rx={12} />
          <Rect x={158} y={42} width={100} height={24} rx={12} />
        </ContentLoader>
      ))}
    </View>
  );
}
