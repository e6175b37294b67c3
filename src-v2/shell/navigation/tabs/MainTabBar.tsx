import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppSelector } from '@/app/store/hooks';
import { selectTabs } from '@/config/selectors';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { TabIcon } from '@/home/tabs/TabIcon';
import { mainTabs, tabOfRoute } from './main-tabs';

/** Below this width six equal tabs are too narrow for some labels, so each takes what its own needs. */
const ROOMY_WIDTH = 360;

export function MainTabBar({ state, navigation, descriptors }: BottomTabBarProps) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const isRoomy = useWindowDimensions().width >= ROOMY_WIDTH;
  const tabs = useAppSelector(selectTabs);
  const { tabBarStyle } = descriptors[state.routes[state.index]?.key ?? '']?.options ?? {};
  if ((StyleSheet.flatten(tabBarStyle) as { display?: string } | undefined)?.display === 'none') return null;
  return (
    <View
      accessibilityRole="tablist"
      style={[
        theme.style('flex-row bg-surface border-t border-fill pt-2 px-2'),
        { paddingBottom: bottom + 8 },
      ]}
    >
      {state.routes.map(({ key, name: route, params }, index) => {
        const name = tabOfRoute(route);
        if (!name || !tabs.includes(name)) return null;
        const { icon, textKey } = mainTabs[name];
        const isFocused = state.index === index;
        const tone = isFocused ? 'primary' : 'muted';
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
            style={theme.style(isRoomy ? 'flex-1' : 'grow', 'items-center gap-1 py-1')}
          >
            <TabIcon tab={name} icon={icon} color={theme[tone]} isFocused={isFocused} />
            <Text textKey={textKey} type={isFocused ? 'sub-body-700' : 'sub-body-500'} tone={tone} />
          </Pressable>
        );
      })}
    </View>
  );
}
