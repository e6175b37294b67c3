/*
 * Draws the two tabs as a pill-shaped bar and reports which one is pressed. The active tab belongs
 * to the parent: a press changes nothing here until a new activeTab comes back.
 */
import { View } from 'react-native';
import { cardShadow } from '@/design/lists/card-shadow';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { offersScreenTexts as texts } from './offers-screen-texts';

export type OffersTab = 'offers' | 'earnings';

/**
 * The order here is the order on screen. The const assertion keeps each tab a literal, which
 * onTabChange needs to accept it as an OffersTab.
 */
const tabs = [
  { tab: 'offers', textKey: texts.Offers },
  { tab: 'earnings', textKey: texts.Earnings },
] as const;

interface OffersTabBarProps {
  activeTab: OffersTab;
  onTabChange(tab: OffersTab): void;
}

export function OffersTabBar({ activeTab, onTabChange }: OffersTabBarProps) {
  const theme = useTheme();
  return (
    <View accessibilityRole="tablist" style={theme.style('flex-row p-1 rounded-full bg-fill')}>
      {tabs.map(({ tab, textKey }) => {
        // Selection shows as a surface, a shadow and a stronger text tone, and aria-selected tells
        // screen readers the same.
        const isActive = tab === activeTab;
        return (
          <Pressable
            key={tab}
            testID={`offers-tab-${tab}`}
            eventName={`offers-tab-${tab}`}
            accessibilityRole="tab"
            aria-selected={isActive}
            onPress={() => onTabChange(tab)}
            style={[
              theme.style('flex-1 h-11 rounded-full items-center justify-center', isActive && 'bg-surface'),
              isActive && cardShadow,
            ]}
          >
            <Text textKey={textKey} type="callout" tone={isActive ? 'text' : 'muted'} numberOfLines={1} />
          </Pressable>
        );
      })}
    </View>
  );
}
