/*
 * Draws the two tabs of the favourites screen and a bar that slides under the active one. The
 * parent owns the active tab: a press only reports the tab, and the bar moves when `activeTab`
 * returns changed.
 */
import { use, useState } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { isRightToLeft } from '@/i18n/right-to-left';
import { CurrentLanguage } from '@/i18n/translate';
import { favouritesTexts } from './favourites-texts';

/**
 * The order here is both the order on screen and the bar's position. The bar's style is fixed at
 * half the width, so a third tab needs another width there.
 */
const tabs = ['Location', 'Drivers'] as const;
export type FavouritesTab = (typeof tabs)[number];

const SLIDE_MS = 300;

export function FavouritesTabs({
  activeTab,
  onChange,
}: {
  activeTab: FavouritesTab;
  onChange(tab: FavouritesTab): void;
}) {
  const theme = useTheme();
  // Zero until the first layout, which keeps the bar at its starting edge.
  const [width, setWidth] = useState(0);
  const direction = isRightToLeft(use(CurrentLanguage)) ? -1 : 1;
  // At a width of 360, Drivers gives 1 * 1 * 360 / 2 = 180. Right to left, the bar starts at the
  // right edge, so it moves by -180.
  const offset = (direction * tabs.indexOf(activeTab) * width) / tabs.length;
  const slid = useAnimatedStyle(() => ({
    transform: [{ translateX: withTiming(offset, { duration: SLIDE_MS }) }],
  }));
  return (
    <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <View role="tablist" style={theme.style('flex-row')}>
        {tabs.map(tab => {
          const id = `${tab.toLowerCase()}-tab-button`;
          return (
            <Pressable
              key={tab}
              testID={id}
              eventName={id}
              accessibilityRole="tab"
              aria-selected={tab === activeTab}
              onPress={() => onChange(tab)}
              style={theme.style('flex-1 h-12 items-center justify-center')}
            >
              <Text
                textKey={favouritesTexts[tab]}
                type="subhead-3"
                tone={tab === activeTab ? 'text' : 'muted'}
              />
            </Pressable>
          );
        })}
      </View>
      <View style={theme.style('h-0.5 bg-line')}>
        <Animated.View
          testID="favourites-tab-indicator"
          style={[theme.style('h-0.5 w-1/2 bg-primary'), slid]}
        />
      </View>
    </View>
  );
}
