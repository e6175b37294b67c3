import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { formatCurrencyWithSymbol } from '@/i18n/money';
import { selectRideDetailsWithId } from '../../trip/ride-selectors';
import { selectBookingWithId } from '../booking-selectors';
import { cancelAssignedRide, OTHER_REASON } from './cancel-assigned-ride';
import { useRideBookingRideBookingIdCancellationReasonsGetQuery as useReasons } from './cancellation-reasons';
import { ReasonList } from './ReasonList';
import { useFindAnotherDriver } from './use-find-another-driver';

interface CancelRideProps {
  bookingId: string;
  isOpen: boolean;
  /** The sheet has closed, or is to close, and the ride goes on. */
  onClose(): void;
  onCancelled(): void;
}

/** Asks why the rider wants to cancel a ride that has a driver, and offers another driver instead. */
export function CancelRide({ bookingId, isOpen, onClose, onCancelled }: CancelRideProps) {
  const sheet = useRef<SheetHandle>(null);
  const [code, setCode] = useState<string>();
  const [ownText, setOwnText] = useState('');
  const [isCancelling, setIsCancelling] = useState(false);
  const { enableFindAnotherDriver, enableCancellationCharges } = useAppSelector(selectNewFeatureFlags);
  const { rideId, bookingDetails } = useAppSelector(state => selectBookingWithId(state, bookingId));
  const fee = useAppSelector(state => selectRideDetailsWithId(state, rideId))?.cancellationChargesOnCancel;
  const { data: reasons = [], isFetching } = useReasons({ rideBookingId: bookingId }, { skip: !isOpen });
  const another = useFindAnotherDriver({ bookingId, rideId, onSuccess: onClose, onClose });

  useEffect(() => {
    if (isOpen) sheet.current?.present();
    else sheet.current?.dismiss();
  }, [isOpen]);

  const cancel = async () => {
    const chosen = reasons.find(reason => reason.code === code);
    const text = code === OTHER_REASON ? ownText.trim() : chosen?.text;
    setIsCancelling(true);
    const isOver = await cancelAssignedRide(bookingId, chosen && { code: chosen.code, text: text ?? '' });
    setIsCancelling(false);
    if (isOver) onCancelled();
  };
  const hasFee = enableCancellationCharges && !!fee;
  return (
    <PopUpModal sheetRef={sheet} showHandle isScrollable borderRadius={24} onDismissed={onClose}>
      <View testID="cancel-ride-sheet" style={tailwind.style('px-5 pt-2 pb-8 gap-4')}>
        <View style={tailwind.style('gap-1')}>
          <Text textKey="WhyDoYouCancel" type="title-3" accessibilityRole="header" />
          <Text
            textKey={hasFee ? 'CancellationFeeApplies' : 'YourDriverIsOnTheWay'}
            args={[formatCurrencyWithSymbol(fee ?? 0, bookingDetails?.estimatedFareWithCurrency.currency)]}
            type="body-2"
            style={{ color: hasFee ? colors.red800 : colors.neutral700 }}
          />
        </View>
        {isFetching ? (
          <ActivityIndicator color={colors.neutral900} style={{ height: 96 }} />
        ) : (
          <ReasonList
            reasons={reasons}
            chosen={code}
            onChoose={setCode}
            ownText={ownText}
            onOwnText={setOwnText}
          />
        )}
        {enableFindAnotherDriver && (
          <Pressable
            testID="find-another-driver"
            eventName="find-another-driver"
            accessibilityRole="button"
            disabled={another.isLoading || isCancelling}
            onPress={() => void another.findAnotherDriver()}
            style={tailwind.style('flex-row items-center gap-3 px-4 py-3.5 rounded-2xl bg-neutral300')}
          >
            {another.isLoading ? (
              <ActivityIndicator color={colors.neutral900} />
            ) : (
              <LineIcon name="refresh" size={22} />
            )}
            <View style={tailwind.style('flex-1')}>
              <Text textKey="FindAnotherDriver" type="subhead-3" />
              <Text textKey="FindAnotherDriverDescription" type="body-subtext" />
            </View>
          </Pressable>
        )}
        <View style={tailwind.style('gap-2')}>
          <Button
            textKey="CancelSearch"
            testID="confirm-cancel-ride"
            eventName="confirm-cancel-ride"
            bgColor={colors.red800}
            isLoading={isCancelling}
            disabled={another.isLoading}
            onPress={() => void cancel()}
          />
          <Button
            type="clear"
            textKey="KeepRide"
            testID="keep-ride"
            eventName="keep-ride"
            onPress={onClose}
          />
        </View>
      </View>
    </PopUpModal>
  );
}
