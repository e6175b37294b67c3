import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { useTextFrom } from '@/i18n/translate';
import { FareLine } from './FareLine';
import { type FareChange, fareUpdatedText } from './fare-updated-text';

/** Up for a fare that rose, down for one that fell. */
const FareIcon = ({ isIncreased }: { isIncreased: boolean }) => {
  const theme = useTheme();
  return (
    <View
      style={[
        theme.style('rounded-full items-center justify-center'),
        { width: 22, height: 22, backgroundColor: isIncreased ? theme.muted : theme.success },
        { transform: [{ rotate: isIncreased ? '-90deg' : '90deg' }] },
      ]}
    >
      <LineIcon name="arrow-right" isFixed size={14} strokeWidth={2.6} color={theme.onInverse} />
    </View>
  );
};

/** Why the fare isn't the estimated one; nothing when it is. */
export function FareUpdateView(change: FareChange) {
  const text = useTextFrom(() => fareUpdatedText(change));
  return text ? <FareLine icon={<FareIcon isIncreased={change.isFareIncreased} />} text={text} /> : null;
}
