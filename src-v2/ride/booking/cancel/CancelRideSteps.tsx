/*
 * Renders the content of the cancel sheet and switches between two views. Without a fee it lists
 * the reasons and, where allowed, offers another driver; once useCancelRide yields a fee, the
 * confirmation or its explanation takes their place. The chosen reason is kept here, above both
 * views, so it is still there when the fee is confirmed. Keeping the ride, or looking for another
 * driver, also has to withdraw a cancellation that is under way.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { selectOperatingCity } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { firstLiveRide } from '@/booking/booking-kind';
import { stageOf } from '@/booking/rides';
import { useRide } from '@/booking/use-ride';
import { selectNewFeatureFlags } from '@/config/selectors';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { showToast } from '@/design/toast/show-toast';
import { useTranslate } from '@/i18n/translate';
import { DepositBackNotice, tellDepositBack, useDepositBack } from '../../lifecycle/deposit/deposit-back';
import { OTHER_REASON } from './cancel-assigned-ride';
import { useRideBookingRideBookingIdCancellationReasonsGetQuery as useReasons } from './cancellation-endpoints';
import { FindAnotherDriver } from './FindAnotherDriver';
import { CancelKeepRideButtons } from './fee/CancelKeepRideButtons';
import { CancellationFeeConfirmModal } from './fee/CancellationFeeConfirmModal';
import { CancellationFeeWhyModal } from './fee/CancellationFeeWhyModal';
import { useCancellationImage } from './fee/CancellationRideImage';
import { feeTexts } from './fee/cancellation-texts';
import { ReasonList } from './ReasonList';
import { withReasonsOfCity } from './reasons-of-city';
import type { CancelIntent } from './use-cancel-intent';
import { useCancelRide } from './use-cancel-ride';
import { useFindAnotherDriver } from './use-find-another-driver';

interface CancelRideStepsProps {
  bookingId: string;
  /**
   * Created by the parent outside the sheet's content, so it doesn't depend on these steps staying
   * mounted.
   */
  intent: CancelIntent;
  /** Stays in sight also when the backend refuses to cancel. */
  howItEnds?: ReactNode;
  /**
   * Serves three cases: the rider keeps the ride, another driver is found, or that search closes
   * the sheet itself.
   */
  onClose(): void;
  onRideConfirmedCancel(): void;
}

/**
 * Asks why the rider wants to go, and names the price where there is one. Who waits for a driver is offered
 * another one instead; in a pickup zone, there is none until the rider boards.
 */
export function CancelRideSteps(props: CancelRideStepsProps) {
  const { bookingId, intent, howItEnds, onClose, onRideConfirmedCancel } = props;
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const [code, setCode] = useState<string>();
  const [ownText, setOwnText] = useState('');
  // The reasons belong to this booking. Until they arrive the list is empty and a spinner shows in
  // its place.
  const { data, isFetching } = useReasons({ rideBookingId: bookingId });
  const city = useAppSelector(selectOperatingCity);
  const t = useTranslate();
  const reasons = withReasonsOfCity(data ?? [], city, t);
  const { enableFindAnotherDriver } = useAppSelector(selectNewFeatureFlags);
  const { booking, ride, rideId, isDriverSentAway } = useRide(bookingId);
  // Falsy without a booking, without a live ride, or when the driver has been sent away; then no
  // other driver is offered.
  const stage = booking && !isDriverSentAway && firstLiveRide(booking) && stageOf(booking);
  // With the flag on, a stage of "coming" allows the offer, while "riding" rules it out because
  // the rider is already on board.
  const canChangeDriver = enableFindAnotherDriver && !!stage && stage !== 'riding';
  const imageKey = useCancellationImage(ride?.vehicleVariant);
  const another = useFindAnotherDriver({ bookingId, rideId, imageKey, onSuccess: onClose, onClose });
  const {
    resolvedFeeForConfirm: fee,
    isCancelling,
    ...flow
  } = useCancelRide(bookingId, intent, imageKey, () => {
    // The parent hears of the cancellation first, then one message at most follows: the deposit
    // coming back, or that it cost nothing. With a fee and no deposit, neither is shown.
    onRideConfirmedCancel();
    if (deposit) tellDepositBack(deposit);
    // What is owed for a ride that had begun is another matter.
    else if (!fee && !howItEnds) showToast(feeTexts.CancelledForFree, { tone: 'success', durationMs: 5000 });
  });
  // Needs the fee, so it has to follow useCancelRide. The callback above can still read it, as it
  // runs only after this render has set it.
  const deposit = useDepositBack(booking, !!fee);

  const chosen = reasons.find(reason => reason.code === code);
  // Stays undefined until a listed reason is chosen. For "something else" the rider's own words
  // replace the listed text, trimmed: "  too late " is passed on as "too late".
  const reason = chosen && { code: chosen.code, text: code === OTHER_REASON ? ownText.trim() : chosen.text };
  const onKeepRide = () => {
    // Both flows are told, since either may have a request open, and only then does the sheet
    // close.
    flow.keepRide();
    another.keepDriver();
    onClose();
  };
  // Shared by both views, so the buttons load and keep the ride in the same way with and without a
  // fee.
  const answers = { isLoading: isCancelling, onKeepRide };
  const frame = [theme.style('px-5 pt-2 gap-4'), { paddingBottom: bottom + 8 }];
  // A fee of "unknown" counts as well: the rider has to confirm even when the amount can't be
  // named, and the explanation then gets no amount.
  if (fee) {
    return (
      <View testID="cancel-ride-sheet" style={frame}>
        {howItEnds}
        {flow.showCancellationFeeConfirmModal && (
          <CancellationFeeConfirmModal
            {...answers}
            resolvedFee={fee}
            image={imageKey}
            note={<DepositBackNotice deposit={deposit} />}
            onConfirmCancel={() => flow.onFeeConfirmCancelRide(reason)}
            onWhyPress={flow.onFeeConfirmWhyPress}
          />
        )}
        {flow.showCancellationFeeWhyModal && (
          <CancellationFeeWhyModal
            cancellationFee={fee === 'unknown' ? undefined : fee.amount}
            onClose={flow.onWhyModalClose}
          />
        )}
      </View>
    );
  }
  // From here on there is no fee to confirm. Pressing cancel starts the fee flow, which may bring
  // one up and so switch the view.
  return (
    <View testID="cancel-ride-sheet" style={frame}>
      {howItEnds}
      <View style={theme.style('gap-1')}>
        <Text textKey="WhyDoYouCancel" type="title-3" accessibilityRole="header" />
        {stage === 'coming' && ride?.status === 'NEW' && (
          <Text textKey="YourDriverIsOnTheWay" type="body-2" tone="muted" />
        )}
        <DepositBackNotice deposit={deposit} />
      </View>
      {isFetching ? (
        <ActivityIndicator color={theme.text} style={{ height: 96 }} />
      ) : (
        <ReasonList
          reasons={reasons}
          chosen={code}
          onChoose={setCode}
          ownText={ownText}
          onOwnText={setOwnText}
        />
      )}
      {canChangeDriver && another.isOffered && (
        <FindAnotherDriver
          image={imageKey}
          isLoading={another.isLoading}
          disabled={isCancelling}
          onPress={() => {
            // They may have closed the sheet on an earlier "Cancel ride", whose answer is still to come.
            flow.keepRide();
            another.findAnotherDriver();
          }}
        />
      )}
      <CancelKeepRideButtons
        {...answers}
        onConfirmCancel={() => flow.startCancellationFeeFlow(reason)}
        disabled={another.isLoading}
        testIDPrefix="cancellation-reason"
      />
    </View>
  );
}
