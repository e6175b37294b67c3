/*
 * Draws the city's tabs as equal or label-sized buttons, depending on the window's width, and
 * leaves each press to the `open` that `useTabButtons` returns. The screen in focus can hide the
 * whole bar through its `tabBarStyle`.
 */
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { TabIcon } from '@/home/tabs/TabIcon';
import { useTranslate } from '@/i18n/translate';
import { mainTabs } from './main-tabs';
import { useHasTabLabels, useTabButtons } from './use-tab-buttons';

/** Below this width six equal tabs are too narrow for some labels, so each takes what its own needs. */
const ROOMY_WIDTH = 360;

export function MainTabBar(bar: BottomTabBarProps) {
  const { state, descriptors } = bar;
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const t = useTranslate();
  const { width } = useWindowDimensions();
  const hasLabels = useHasTabLabels();
  // Labels vanish below a width of 270, and icons alone fit equal tabs again. So 400 gives equal
  // tabs, 320 gives tabs as wide as their labels need, and 250 gives equal tabs with icons only.
  const hasEqualTabs = width >= ROOMY_WIDTH || !hasLabels;
  const buttons = useTabButtons(bar);
  // If no route stands at the index, the empty key finds no descriptor and the options fall back
  // to an empty object.
  const { tabBarStyle } = descriptors[state.routes[state.index]?.key ?? '']?.options ?? {};
  // A style may be a nested array, so it is flattened before `display` is read. This return has to
  // stay below all the hooks, or their number would change when a screen hides the bar.
  if ((StyleSheet.flatten(tabBarStyle) as { display?: string } | undefined)?.display === 'none') return null;
  return (
    <View
      accessibilityRole="tablist"
      style={[
        theme.style('flex-row bg-surface border-t border-fill pt-2 px-2'),
        { paddingBottom: bottom + 8 },
      ]}
    >
      {buttons.map(({ tab, isFocused, open }) => {
        const { icon, textKey } = mainTabs[tab];
        const tone = isFocused ? 'primary' : 'muted';
        return (
          <Pressable
            key={tab}
            testID={`tab-${tab}`}
            eventName={`tab-${tab}`}
            accessibilityRole="tab"
            accessibilityLabel={hasLabels ? undefined : t(textKey)}
            aria-selected={isFocused}
            onPress={open}
            style={theme.style(hasEqualTabs ? 'flex-1' : 'grow', 'items-center gap-1 py-1')}
          >
            <TabIcon tab={tab} icon={icon} color={theme[tone]} isFocused={isFocused} />
            {hasLabels && (
              <Text textKey={textKey} type={isFocused ? 'sub-body-700' : 'sub-body-500'} tone={tone} />
            )}
          </Pressable>
        );
      })}
    </View>
  );
}
