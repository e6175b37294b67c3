import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { EventType, events } from '@/app/analytics/telemetry/boot/boot-events';
import { useNetworkAware } from '@/app/http/connection/use-network-aware';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { NotificationNudgeSlot } from '@/profile/notifications/permission/NotificationNudgeCard';
import { selectSearch } from '../../search/record/search-selectors';
import { cancelSearch } from '../cancel/cancel-search';
import { selectLookingForRides } from '../driver-search/looking-for-rides-slice';
import { TipCard } from '../tip/TipCard';
import { BoostedFlashIcon } from './BoostedFlashIcon';
import { boostedGradient } from './boosted-gradient';
import { ProgressBar } from './ProgressBar';
import { SearchedRide } from './SearchedRide';
import { SearchHeader } from './SearchHeader';
import { useSearchMap } from './use-search-map';
import { useSearchProgress } from './use-search-progress';
import { useSearchText } from './use-search-text';

/** The stage of the home sheet in which the rider waits for a driver. */
export function LookingForRides() {
  const { bottom } = useSafeAreaInsets();
  const [height, setHeight] = useState(0);
  const progress = useSearchProgress();
  const { isSearchBoosted: isBoosted, estimatesStarted: isAsking } = useAppSelector(state =>
    selectSearch(state),
  );
  const isCancelling = useAppSelector(state => !!selectLookingForRides(state).isCancelling);
  const { shouldMakeApiCalls: isOnline } = useNetworkAware();
  const { text, zoom } = useSearchText();
  useSearchMap(height, zoom);
  useEffect(() => events.markFirstScreenRender(EventType.ON_CREATE_TO_LOOKING_FOR_RIDES), []);

  return (
    <View
      testID="looking-for-rides"
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[tailwind.style('px-5 gap-4', isBoosted ? 'pt-2.5' : 'pt-1'), { paddingBottom: bottom + 12 }]}
    >
      {isBoosted && <BoostedFlashIcon />}
      <SearchHeader text={text} />
      <ProgressBar animatedProgressRef={progress} gradient={isBoosted ? boostedGradient : undefined} />
      {!isOnline && <Text textKey="SearchGoesOnOffline" type="body-1" tone="danger" />}
      <SearchedRide />
      <TipCard />
      <NotificationNudgeSlot />
      <Button
        type="secondary"
        textKey="CancelSearch"
        testID="cancel-search"
        eventName="cancel-search"
        isLoading={isCancelling}
        disabled={isAsking}
        onPress={() => void cancelSearch()}
      />
    </View>
  );
}
