/*
 * Turns the kind of an eta into a coloured pill with upper-case words, plus a looping animation
 * unless the time is only scheduled. An eta of kind `none` draws nothing.
 */
import { View } from 'react-native';
import { LottieWithFallback } from '@/design/animations/LottieWithFallback';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { NearbyBusEta } from './bus-eta';
import { nearbyBusesTexts as texts } from './nearby-buses-texts';

const blinker = { width: 16, height: 16 };

/** When the bus comes: blinking while it is tracked, grey when only the timetable knows it. */
export function BusEtaBadge({ eta }: { eta: NearbyBusEta }) {
  const theme = useTheme();
  const t = useTranslate();
  // Has to come before the table below, which has no entry for `none`, and after the hooks, which
  // must run on each render.
  if (eta.kind === 'none') return null;
  const isScheduled = eta.kind === 'scheduled';
  // Functions rather than ready strings, so that only the text of the current kind is worked out.
  // The `in` checks narrow the type, which the lookup by `kind` can't do inside them.
  const words = {
    arriving: () => t(texts.ArrivingNow),
    live: () => t(texts.EtaMinutes, ['minutes' in eta ? eta.minutes : 0]),
    scheduled: () => ('clockTime' in eta ? eta.clockTime : ''),
  }[eta.kind]();
  return (
    <View style={theme.style('flex-row items-center gap-1')}>
      {!isScheduled && <LottieWithFallback name="live-track-blinkers" autoPlay loop style={blinker} />}
      <View style={theme.style('px-2 py-0.5 rounded-lg', isScheduled ? 'bg-fill' : 'bg-successSoft')}>
        <Text
          textWithoutTranslation={words.toUpperCase()}
          type="callout-2"
          tone={isScheduled ? 'muted' : 'success'}
        />
      </View>
    </View>
  );
}
