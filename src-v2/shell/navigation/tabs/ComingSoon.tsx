import { useRoute } from '@react-navigation/native';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { mainTabs, tabOfRoute } from './main-tabs';

/** Stands in a tab whose screens are still being built. */
export function ComingSoon() {
  const tab = tabOfRoute(useRoute().name);
  const { top } = useSafeAreaInsets();
  if (!tab) return null;
  const { icon, textKey } = mainTabs[tab];
  return (
    <View style={[tailwind.style('flex-1 bg-neutral200 px-6'), { paddingTop: top }]}>
      <Text textKey={textKey} type="title" accessibilityRole="header" />
      <View style={tailwind.style('flex-1 items-center justify-center pb-20')}>
        <View style={tailwind.style('w-20 h-20 rounded-full bg-white items-center justify-center mb-5')}>
          <LineIcon name={icon} size={32} />
        </View>
        <Text textKey="ComingSoon" type="subhead-700" />
        <Text
          textKey="ComingSoonDescription"
          type="body"
          style={tailwind.style('mt-1 text-neutral700 text-center')}
        />
      </View>
    </View>
  );
}
