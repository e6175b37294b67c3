import { useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { selectRideDetailsWithId } from '../../trip/ride-selectors';
import { selectRideIdWithBookingId } from '../store/booking-selectors';
import { OTHER_REASON } from './cancel-assigned-ride';
import { useRideBookingRideBookingIdCancellationReasonsGetQuery as useReasons } from './cancellation-endpoints';
import { FindAnotherDriver } from './FindAnotherDriver';
import { ReasonList } from './ReasonList';
import { useCancelRide } from './use-cancel-ride';
import { useFindAnotherDriver } from './use-find-another-driver';

interface CancelRideStepsProps {
  bookingId: string;
  onClose(): void;
  onCancelled(): void;
}

/** Asks why the rider wants to go, offers another driver instead, and names the price where there is one. */
export function CancelRideSteps({ bookingId, onClose, onCancelled }: CancelRideStepsProps) {
  const theme = useTheme();
  const [code, setCode] = useState<string>();
  const [ownText, setOwnText] = useState('');
  const { data: reasons = [], isFetching } = useReasons({ rideBookingId: bookingId });
  const { enableFindAnotherDriver } = useAppSelector(selectNewFeatureFlags);
  const rideId = useAppSelector(state => selectRideIdWithBookingId(state, bookingId));
  const hasArrived = useAppSelector(state => !!selectRideDetailsWithId(state, rideId)?.driverArrivalTime);
  const another = useFindAnotherDriver({ bookingId, rideId, onSuccess: onClose, onClose });
  const { fee, isCancelling, cancel } = useCancelRide(bookingId, onCancelled);

  const chosen = reasons.find(reason => reason.code === code);
  const reason = chosen && { code: chosen.code, text: code === OTHER_REASON ? ownText.trim() : chosen.text };
  return (
    <View testID="cancel-ride-sheet" style={theme.style('px-5 pt-2 pb-8 gap-4')}>
      <View style={theme.style('gap-1')}>
        <Text textKey={fee ? 'CancelForFee' : 'WhyDoYouCancel'} type="title-3" accessibilityRole="header" />
        {(fee || !hasArrived) && (
          <Text
            textKey={fee ? 'CancellationFeeApplies' : 'YourDriverIsOnTheWay'}
            args={[formatCurrencyWithSymbol(fee?.amount ?? 0, fee?.currency)]}
            type="body-2"
            tone="muted"
          />
        )}
      </View>
      {!fee && isFetching && <ActivityIndicator color={theme.text} style={{ height: 96 }} />}
      {!fee && !isFetching && (
        <ReasonList
          reasons={reasons}
          chosen={code}
          onChoose={setCode}
          ownText={ownText}
          onOwnText={setOwnText}
        />
      )}
      {enableFindAnotherDriver && !fee && (
        <FindAnotherDriver
          isLoading={another.isLoading}
          disabled={isCancelling}
          onPress={another.findAnotherDriver}
        />
      )}
      <View style={theme.style('gap-2')}>
        <Button
          textKey="CancelSearch"
          testID="confirm-cancel-ride"
          eventName="confirm-cancel-ride"
          bgColor={theme.danger}
          isLoading={isCancelling}
          disabled={another.isLoading}
          onPress={() => cancel(reason)}
        />
        <Button type="clear" textKey="KeepRide" testID="keep-ride" eventName="keep-ride" onPress={onClose} />
      </View>
    </View>
  );
}
