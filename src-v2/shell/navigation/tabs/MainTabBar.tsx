import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppSelector } from '@/app/store/hooks';
import { selectTabs } from '@/config/selectors';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { TabIcon } from '@/home/tabs/TabIcon';
import { mainTabs, tabOfRoute } from './main-tabs';

export function MainTabBar({ state, navigation, descriptors }: BottomTabBarProps) {
  const { bottom } = useSafeAreaInsets();
  const tabs = useAppSelector(selectTabs);
  const { tabBarStyle } = descriptors[state.routes[state.index]?.key ?? '']?.options ?? {};
  if ((StyleSheet.flatten(tabBarStyle) as { display?: string } | undefined)?.display === 'none') return null;
  return (
    <View
      accessibilityRole="tablist"
      style={[
        tailwind.style('flex-row bg-white border-t border-neutral300 pt-2 px-2'),
        { paddingBottom: bottom + 8 },
      ]}
    >
      {state.routes.map(({ key, name: route, params }, index) => {
        const name = tabOfRoute(route);
        if (!name || !tabs.includes(name)) return null;
        const { icon, textKey } = mainTabs[name];
        const isFocused = state.index === index;
        const color = isFocused ? colors.neutral900 : colors.neutral600;
        const open = () => {
          const event = navigation.emit({ type: 'tabPress', target: key, canPreventDefault: true });
          if (!isFocused && !event.defaultPrevented) navigation.navigate(route, params);
        };
        return (
          <Pressable
            key={key}
            testID={`tab-${name}`}
            eventName={`tab-${name}`}
            accessibilityRole="tab"
            aria-selected={isFocused}
            onPress={open}
            style={tailwind.style('flex-1 items-center gap-1 py-1')}
          >
            <TabIcon tab={name} icon={icon} color={color} isFocused={isFocused} />
            <Text textKey={textKey} type={isFocused ? 'sub-body-700' : 'sub-body-500'} style={{ color }} />
          </Pressable>
        );
      })}
    </View>
  );
}
