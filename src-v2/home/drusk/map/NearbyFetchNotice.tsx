/*
 * Shows one of two things at a given height over the map: a progress pill while buses are being
 * fetched or retried, or else a card with a retry button when the count is stale. Three flags from
 * the store decide between them. The button dispatches the retry, and the pending flag then brings
 * the pill back in place of the card.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import {
  retryDruskHomeBusCount,
  selectDruskHomeBusCountStale,
  selectDruskHomeBusRetryPending,
  selectDruskHomeNearbyFetchingAfterMapMove,
} from '../drusk-home-slice';
import { RetryPill } from '../header/RetryPill';
import { transitHomeTexts as texts } from '../transit-home-texts';
import { NearbyFetchProgressBar } from './NearbyFetchProgressBar';

/**
 * Needs nothing from the component, so it stays the same function between renders.
 */
const retry = () => void dispatch(retryDruskHomeBusCount());

/** Says over the open map that buses are on their way to it, or that they couldn't be had. */
export function NearbyFetchNotice({ bottom }: { bottom: number }) {
  const isFetching = useAppSelector(selectDruskHomeNearbyFetchingAfterMapMove);
  const isRetrying = useAppSelector(selectDruskHomeBusRetryPending);
  const isStale = useAppSelector(selectDruskHomeBusCountStale);
  // Busy wins over stale: during a retry the old failure may still stand in the store, and the
  // card would otherwise share the place with the pill.
  const isBusy = isFetching || isRetrying;
  // With `box-none` the container takes no touches of its own, so the map beside the card can
  // still be dragged, while the retry button can be pressed.
  return (
    <View pointerEvents="box-none" style={[styles.place, { bottom }]}>
      {isBusy && <NearbyFetchProgressBar />}
      {isStale && !isBusy && (
        <Animated.View
          testID="drusk_live_buses_failed"
          entering={FadeIn}
          exiting={FadeOut}
          style={styles.card}
        >
          <Text textKey={texts.LiveBusesFailed} type="body-3" style={styles.text} />
          <RetryPill
            testID="drusk_live_buses_retry"
            type="body-3"
            color={colors.neutral900}
            onPress={retry}
          />
        </Animated.View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 64, right: 64, alignItems: 'center' },
  card: {
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 20,
    backgroundColor: colors.white,
    boxShadow: '0 2px 10px rgba(20, 23, 31, 0.18)',
  },
  text: { color: colors.neutral900, textAlign: 'center' },
});
