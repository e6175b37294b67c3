import { useEffect, useEffectEvent, useRef } from 'react';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { watchPress } from '@/app/async/watch-press';
import { watchPlace } from '@/app/routes/watch-place';
import { isDriverOverdue, isWaitInVain } from '@/booking/booking-kind';
import { QuestionSheet } from '@/design/sheet/QuestionSheet';
import { Text } from '@/design/text/Text';
import { tellFailure } from '@/design/toast/tell-failure';
import { defineTexts } from '@/i18n/define-texts';
import { formatDayAndClock } from '@/i18n/formats/dates';
import { amountText } from '@/i18n/formats/money';
import { feeTexts } from '../../booking/cancel/fee/cancellation-texts';
import { lookAgain } from '../../lifecycle/booked/look-again';
import { DepositBackNotice, tellDepositBack, useDepositBack } from '../../lifecycle/deposit/deposit-back';
import { areShownFaresValid } from '../../search/flow/fares-valid';
import { renewSummaryFares } from '../booking/book-quote';
import { cancelBookedRide } from '../ticket/cancel-booked-ride';
import { useSoftCancelFee } from '../ticket/use-soft-cancel-fee';
import { overlapTexts } from './OverLapBanner';

const texts = defineTexts({
  // A driver may accept while this is read, so it doesn’t say that there is none.
  OneRideForTheTime:
    'If your ride on {0} still has no driver, the one you’ve just chosen can take its place.',
  ReplaceThatRide: 'Cancel that ride and book this one',
  KeepThatRide: 'Keep that ride',
});

interface ReplaceProps {
  ride: BookingAPIEntity;
  /** Called once, when the ride is cancelled or the rider keeps it. */
  settle(isReplaced: boolean): void;
}

/** Lets a new ride take the place of one that nobody has taken. */
export function ReplaceRideSheet({ ride, settle }: ReplaceProps) {
  const { isRunning, run } = useOneAtATime();
  const { fee, isFetching, askForFee, isFeeStill } = useSoftCancelFee(ride.id);
  const deposit = useDepositBack(ride, !!fee);
  const ask = useEffectEvent(askForFee);
  useEffect(() => void ask(), []);
  const isClosed = useRef(false);
  const replace = () =>
    run(async () => {
      const isStillMeant = watchPress();
      const isStillThere = watchPlace();
      const [now, isSameFee] = await Promise.all([lookAgain(ride.id), isFeeStill()]);
      const askOn = () => (isClosed.current ? settle(false) : undefined);
      if (now && isDriverOverdue(now) && !isWaitInVain(now)) {
        tellFailure('UnabletoperformtheactionPleasetryagain');
        return askOn();
      }
      // A driver has taken it after all, and the rider hears of that.
      if ((now && !isWaitInVain(now)) || !isStillMeant()) return settle(false);
      if (!isSameFee) return askOn();
      // The new ride can't be booked from here any more, so it takes nobody's place.
      if (!areShownFaresValid()) {
        settle(false);
        return isStillThere() ? renewSummaryFares() : tellFailure('CouldNotBookRide');
      }
      const isCancelled = await cancelBookedRide(ride.id, () => false);
      if (isCancelled) tellDepositBack(deposit);
      settle(isCancelled);
    });
  return (
    <QuestionSheet
      isOpen
      // Who closes the sheet after the press has decided already.
      onClose={() => {
        isClosed.current = true;
        if (!isRunning) settle(false);
      }}
      titleKey={overlapTexts.ARideAlreadyExists}
      descriptionKey={texts.OneRideForTheTime}
      args={[formatDayAndClock(ride.rideScheduledTime ?? '')]}
      actions={[
        {
          textKey: texts.ReplaceThatRide,
          testID: 'replace-ride',
          isLoading: isRunning || isFetching,
          onPress: replace,
        },
        {
          textKey: texts.KeepThatRide,
          testID: 'keep-ride',
          disabled: isRunning,
          onPress: () => settle(false),
        },
      ]}
    >
      {!!fee && (
        <Text
          testID="cancellation-fee"
          textKey={feeTexts.CancellationFeeIs}
          args={[amountText(fee)]}
          type="body-2"
        />
      )}
      {!isFetching && <DepositBackNotice deposit={deposit} />}
    </QuestionSheet>
  );
}
