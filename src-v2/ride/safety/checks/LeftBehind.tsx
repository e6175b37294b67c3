/*
 * Shows a modal in two steps: a question about who rides, then, for a rider the car left without,
 * a sheet with calls for help. The store decides whether the question is due, while two local
 * flags keep the help sheet open or put the question aside. The answers go to the ride slice under
 * the ride's id, and nothing is drawn while another screen is in front.
 */
import { useState } from 'react';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import type { RideRecord } from '@/booking/ride-record';
import { rideActions } from '@/booking/ride-slice';
import { useRide } from '@/booking/use-ride';
import { selectIsLeftBehind } from '@/booking/who-rides';
import { Button } from '@/design/button/Button';
import { AnimatedModal } from '@/design/modal/AnimatedModal';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { Text } from '@/design/text/Text';
import { defineTexts } from '@/i18n/define-texts';
import { reportSafetyIssue } from '@/safety/report-safety-issue';
import { dial } from '@/safety/sos/dial';
import { driverNumbersOf } from '../../driver/driver-numbers';

const texts = defineTexts({
  AreYouInTheCar: 'Are you in the car?',
  CarHasLeft: 'Your ride has started and the car has left, but your phone is still at the pickup.',
  IAmInTheCar: 'Yes, I am',
  SomebodyElseRides: 'No, somebody else takes this ride',
  LeftWithoutMe: 'No, it left without me',
  CarLeftWithoutYou: 'The car left without you',
  CallDriverOrSupport: 'Call the driver, and tell our support team.',
  TellSupport: 'Tell support',
});

/** Asks who sits in a car that has left while the phone stayed at the pickup. */
export function LeftBehind({ bookingId }: { bookingId: string }) {
  const { ride, rideId, booking } = useRide(bookingId);
  const isLeftBehind = useAppSelector(state => selectIsLeftBehind(state, bookingId));
  // Kept apart from the store, because the answer that opens the help sheet is also dispatched and
  // may make `selectIsLeftBehind` false. With this flag set the modal stays up regardless.
  const [needsHelp, setNeedsHelp] = useState(false);
  // Set by closing the question without an answer. It lives in this component alone, so the store
  // still counts the question as open.
  const [isAside, setIsAside] = useState(false);
  const isInFront = useIsInFront();
  // Whoever was led elsewhere, as by an SOS, has answered nothing, and is asked when they are back.
  if (!isInFront && isAside) setIsAside(false);
  // This return has to stay below the hooks, which React needs in the same order on every render.
  if (!isInFront || isAside || (!isLeftBehind && !needsHelp)) return null;

  // Returns a press handler rather than acting at once, hence the extra call in
  // `answer('other')()` below.
  const answer = (passenger: RideRecord['passenger']) => () => {
    dispatch(rideActions.setPassenger({ id: rideId, payload: passenger }));
    dispatch(rideActions.setHasSaidWhoRides({ id: rideId, payload: true }));
  };
  // Closing the help sheet clears `needsHelp` but not the question, which would show again if the
  // store still held the ride as left behind.
  const close = () => (needsHelp ? setNeedsHelp(false) : setIsAside(true));
  const { driverNumber, exoNumber } = driverNumbersOf(booking, ride);
  return (
    <AnimatedModal visible onClose={close}>
      {needsHelp ? (
        <SheetFrame testID="left-behind-help" titleKey={texts.CarLeftWithoutYou} onClose={close}>
          <Text textKey={texts.CallDriverOrSupport} type="body-2" tone="muted" />
          {(driverNumber || exoNumber) && (
            <Button
              testID="left-behind-call"
              textKey="CallDriver"
              onPress={() => dial(exoNumber || driverNumber)}
            />
          )}
          <Button
            testID="left-behind-support"
            type="secondary"
            textKey={texts.TellSupport}
            onPress={() => {
              setNeedsHelp(false);
              reportSafetyIssue(rideId);
            }}
          />
        </SheetFrame>
      ) : (
        <SheetFrame testID="left-behind" titleKey={texts.AreYouInTheCar} onClose={close}>
          <Text textKey={texts.CarHasLeft} type="body-2" tone="muted" />
          <Button testID="left-behind-yes" textKey={texts.IAmInTheCar} onPress={answer('rider')} />
          <Button
            testID="left-behind-other"
            type="secondary"
            textKey={texts.SomebodyElseRides}
            onPress={answer('other')}
          />
          <Button
            testID="left-behind-no"
            type="secondary"
            textKey={texts.LeftWithoutMe}
            onPress={() => {
              // Raised before the dispatches, so that a render they cause already finds the flag.
              // The store gets the same 'other' as for somebody else's ride; just this flag tells
              // the two answers apart.
              setNeedsHelp(true);
              answer('other')();
            }}
          />
        </SheetFrame>
      )}
    </AnimatedModal>
  );
}
