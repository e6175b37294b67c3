/*
 * Draws the two tabs of the overview and reports presses. It keeps no state, so the highlight
 * moves only when the caller passes another activeTab. Pressing the active tab reports it again.
 */
import { View } from 'react-native';
import { TouchableOpacity } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { setupTexts } from '../setup-texts';

/**
 * A further tab also needs a row in TABS, and a branch in SafetyUIV2, which shows the measures for
 * any value but 'setup'.
 */
export type SetupTab = 'setup' | 'measures';

/**
 * The tabs appear in this order. Without as const the first places would be plain strings, which
 * onTabChange doesn't accept.
 */
const TABS = [
  ['setup', setupTexts.SafetySetup],
  ['measures', setupTexts.SafetyMeasures],
] as const;

export function TabBar({
  activeTab,
  onTabChange,
}: {
  activeTab: SetupTab;
  onTabChange(tab: SetupTab): void;
}) {
  const theme = useTheme();
  return (
    <View role="tablist" style={theme.style('flex-row p-1 rounded-full border border-line bg-surface')}>
      {TABS.map(([tab, textKey]) => (
        <TouchableOpacity
          key={tab}
          testID={`safety-tab-${tab}`}
          eventName={`safety-tab-${tab}`}
          accessibilityRole="tab"
          aria-selected={tab === activeTab}
          activeOpacity={0.7}
          onPress={() => onTabChange(tab)}
          style={theme.style(
            'flex-1 h-11 px-3 items-center justify-center rounded-full',
            tab === activeTab && 'bg-inverse',
          )}
        >
          <Text
            textKey={textKey}
            type="body-1"
            tone={tab === activeTab ? 'onInverse' : 'muted'}
            style={theme.style('text-center')}
          />
        </TouchableOpacity>
      ))}
    </View>
  );
}
