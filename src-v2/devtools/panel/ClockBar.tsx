/*
 * Shows the time by the mock backend's clock and how far it runs ahead, with buttons that move it
 * forward. Both values are read through `usePhoneValue`, and the buttons only call `advanceClock`,
 * so the bar itself holds no time.
 */
import { Text, View } from 'react-native';
import { latencyShortNum } from '@/app/time/latency-short-num';
import { tailwind } from '@/design/styling/utility-classes';
import type { DevControls } from '../dev-controls';
import { PanelButton } from './PanelButton';
import { usePhoneValue } from './use-dev-controls';

const MINUTE_MS = 60_000;
/**
 * All steps are in milliseconds, so "+1d" is 86,400,000. The label is both the button's text and
 * its key in the list, so no two steps can share one.
 */
const steps = { '+1m': MINUTE_MS, '+1h': 60 * MINUTE_MS, '+1d': 24 * 60 * MINUTE_MS };
const timeFormat = { weekday: 'short', hour: '2-digit', minute: '2-digit', second: '2-digit' } as const;

/** The mock backend's clock, under every page since every subject goes by it. */
export function ClockBar({ controls }: { controls: DevControls }) {
  const [time] = usePhoneValue(() => new Date(controls.now()).toLocaleString('en-GB', timeFormat));
  // The lead is rounded to whole seconds. Less than half a second counts as 0 and shows the plain
  // caption instead of "ahead".
  const [leadSeconds] = usePhoneValue(() => Math.round(controls.clockLeadMs() / 1000));
  return (
    <View style={tailwind.style('flex-row items-center gap-1.5 px-5 py-3 border-t border-neutral200')}>
      <View style={tailwind.style('flex-1')}>
        <Text style={tailwind.style('text-sm font-semibold text-neutral900')}>{time}</Text>
        <Text numberOfLines={1} style={tailwind.style('text-xs font-regular text-neutral700')}>
          {leadSeconds > 0 ? `${latencyShortNum(leadSeconds).toLowerCase()}ahead` : 'Backend’s clock'}
        </Text>
      </View>
      {Object.entries(steps).map(([label, ms]) => (
        <PanelButton key={label} label={label} onPress={() => controls.advanceClock(ms)} />
      ))}
    </View>
  );
}
