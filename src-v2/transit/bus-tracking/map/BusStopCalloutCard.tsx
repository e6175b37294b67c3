/*
 * Draws a bubble with a small arrow below it, holding a stop's name and up to two arrival times.
 * The row of times is left out when both are missing.
 */
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import type { Etas } from '@/maps/scene/map-records';
import { trackingTexts as texts } from '../../buses/tracking-texts';
import { formatEta } from '../model/times';

/**
 * Both limits are inclusive: 5 minutes is 'success', 15 is 'warning' and 16 is 'muted'. The result
 * serves as theme colour and as text tone, so it must be valid for both.
 */
const getEtaColor = (minutes: number) => (minutes <= 5 ? 'success' : minutes <= 15 ? 'warning' : 'muted');

/**
 * Lowers everything first, so names in capitals come out evenly: "MG ROAD" becomes "Mg Road".
 */
const inTitleCase = (name: string) => name.toLowerCase().replace(/(^|\s)\S/g, start => start.toUpperCase());

/** A stop's name, and when its next two buses come. */
export function BusStopCalloutCard({
  stopName,
  primaryEtaMinutes,
  secondaryEtaMinutes,
}: Etas & { stopName: string }) {
  const theme = useTheme();
  // Compares with undefined because 0 minutes is a real time and must keep its pill.
  const pill = (minutes: number | undefined) =>
    minutes !== undefined && (
      <View
        style={[theme.style('px-2 py-0.5 rounded-full border'), { borderColor: theme[getEtaColor(minutes)] }]}
      >
        <Text textWithoutTranslation={formatEta(minutes)} type="body-7" tone={getEtaColor(minutes)} />
      </View>
    );
  return (
    <View testID="bus-stop-callout" style={theme.style('items-center')}>
      <View style={[theme.style('max-w-56 gap-1.5 px-3 py-2 rounded-xl bg-surface'), floatingShadow]}>
        <Text textWithoutTranslation={inTitleCase(stopName)} type="callout-2" numberOfLines={1} />
        {(primaryEtaMinutes ?? secondaryEtaMinutes) !== undefined && (
          <View style={theme.style('flex-row items-center gap-1.5')}>
            <Text textKey={texts.NextBus} type="body-6" tone="muted" />
            {pill(primaryEtaMinutes)}
            {pill(secondaryEtaMinutes)}
          </View>
        )}
      </View>
      <View style={[theme.style('w-2.5 h-2.5 -mt-1.5 bg-surface'), { transform: [{ rotate: '45deg' }] }]} />
    </View>
  );
}
