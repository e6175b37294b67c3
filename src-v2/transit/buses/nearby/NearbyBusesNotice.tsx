/*
 * Maps a reason for having no buses to an icon, a title and a hint, and adds a retry button if the
 * caller supplies a handler.
 */
import { View } from 'react-native';
import { useNetworkInfo } from '@/app/http/connection/use-network-aware';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { nearbyBusesTexts as texts } from './nearby-buses-texts';

/**
 * The keys are also the allowed values of `kind`, so a new reason starts with an entry here.
 */
const notices = {
  noStop: { icon: 'pin', title: texts.NoStopNearby, hint: texts.NoStopNearbyHint },
  noPosition: { icon: 'locate', title: texts.NoPosition, hint: texts.NoPositionHint },
  noBuses: { icon: 'bus', title: texts.NoBusesAtStop, hint: texts.NoBusesAtStopHint },
  network: { icon: 'wifi', title: texts.NearbyBusesOffline, hint: texts.NearbyBusesOfflineHint },
  other: { icon: 'alert', title: texts.NearbyBusesNotLoaded, hint: texts.NearbyBusesNotLoadedHint },
} as const;

interface NearbyBusesNoticeProps {
  kind: keyof typeof notices;
  /**
   * Without it no button is drawn.
   */
  onRetry?(): void;
  isRetrying?: boolean;
}

/** Says why there are no buses in the row, and offers to ask again where that may help. */
export function NearbyBusesNotice({ kind, onRetry, isRetrying = false }: NearbyBusesNoticeProps) {
  const theme = useTheme();
  // Compared with `false` on purpose: while the connection state is still unknown the phone
  // doesn't count as offline, and a `network` failure gets the words of `other`.
  const isOffline = useNetworkInfo().isConnected === false;
  // A call can also fail while the phone is online.
  const { icon, title, hint } = notices[kind === 'network' && !isOffline ? 'other' : kind];
  // The test ID keeps the `kind` that was passed in, even where the words of `other` are shown for
  // `network`.
  return (
    <View
      testID={`nearby_buses_${kind}`}
      aria-live="polite"
      style={theme.style('flex-row items-center gap-3 px-4 py-4')}
    >
      <View style={theme.style('w-10 h-10 rounded-full items-center justify-center bg-fill')}>
        <LineIcon name={icon} size={20} color={theme.muted} />
      </View>
      <View style={theme.style('flex-1 gap-0.5')}>
        <Text textKey={title} type="subhead-3" />
        <Text textKey={hint} type="body-4" tone="muted" />
      </View>
      {onRetry && (
        <Button
          testID="nearby_buses_retry"
          type="secondary"
          size="sm"
          textKey="Retry"
          isLoading={isRetrying}
          onPress={onRetry}
        />
      )}
    </View>
  );
}
