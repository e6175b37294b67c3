/*
 * Turns two separate statuses into one small badge: how the journey is going, which the caller
 * passes, and how well the location is known, which comes from context. lookOf merges them into a
 * text and a ground colour. The pulse and the press depend on the location status alone, so a
 * badge can read as far away and still pulse and take presses.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { CurrentStatus } from '../../live/engine/rules/overview-rules';
import { type LocationStatus, useLocationStatusContext } from '../../live/engine/tracking/location-status';
import { screenTexts as texts } from '../../live/screen-texts';

/**
 * The order decides which status wins. OFFTRACK with a location error gives the far away text on
 * danger, not the request to fix the location. The fixed tuples keep each ground a literal name,
 * which becomes part of the bg- class below.
 */
function lookOf(currentStatus: CurrentStatus, locationStatus: LocationStatus) {
  if (currentStatus === 'OFFTRACK') return [texts.FarAwayType, 'danger'] as const;
  if (currentStatus === 'NOTMOVING') return [texts.NotMovingType, 'inverse'] as const;
  if (locationStatus === 'error') return [texts.FixLocationType, 'warning'] as const;
  return [
    locationStatus === 'refreshing' ? texts.RefreshingLocationType : texts.LiveType,
    'success',
  ] as const;
}

/**
 * Shows whether the app knows where the rider is. When it doesn't, the
 * badge pulses, and a press lets the rider correct their leg by hand.
 */
export function StatusBadge({
  currentStatus = 'LIVE',
  onPress,
}: {
  currentStatus?: CurrentStatus;
  onPress(): void;
}) {
  const theme = useTheme();
  const t = useTranslate();
  const { locationStatus } = useLocationStatusContext();
  const [textKey, ground] = lookOf(currentStatus, locationStatus);
  // Presses are accepted only in this state; otherwise the badge is disabled.
  const isLost = locationStatus === 'error';
  const scale = useSharedValue(1);
  // Setting 1 first stops a pulse that is still running, so the badge is back at its normal size
  // as soon as the location returns. The pulse makes 6 swings of 500 ms, back and forth, which
  // takes 3 seconds. An even number of swings ends at scale 1, while an odd one would leave the
  // badge enlarged.
  useEffect(() => {
    scale.set(1);
    if (isLost) scale.set(withRepeat(withTiming(1.1, { duration: 500 }), 6, true));
  }, [isLost, scale]);
  const pulse = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));

  return (
    <Pressable
      testID="status-badge"
      eventName="status-badge"
      accessibilityRole="button"
      accessibilityLabel={t(texts.LocationStatusIs, [t(textKey)])}
      disabled={!isLost}
      hitSlop={10}
      onPress={onPress}
    >
      <Animated.View
        style={[theme.style(`h-7 flex-row items-center gap-1.5 px-2.5 rounded-full bg-${ground}`), pulse]}
      >
        {locationStatus === 'refreshing' ? (
          <ActivityIndicator aria-hidden size={12} color={theme.onInverse} />
        ) : (
          <View style={theme.style('w-1.5 h-1.5 rounded-full bg-onInverse')} />
        )}
        <Text textKey={textKey} type="sub-body-800" tone="onInverse" />
      </Animated.View>
    </Pressable>
  );
}
