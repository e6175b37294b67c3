/*
 * Puts a question between a rider and the end of their search for a driver. The sheet is reached
 * through a shared ref from the context, and both buttons dismiss it; only the secondary one goes
 * on to `cancelSearch`. When a deposit is found for the awaited booking, the subtitle tells what
 * becomes of it instead of saying that drivers are being asked.
 */
import { selectAwaitedBookingId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { DoubleActionModal } from '@/design/sheet/DoubleActionModal';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { defineTexts } from '@/i18n/define-texts';
import { depositBackKey, useDepositBack } from '../../lifecycle/deposit/deposit-back';
import { cancelSearch } from './cancel-search';

const texts = defineTexts({
  StopLookingForADriver: 'Stop looking for a driver?',
  StopLookingDescription: 'Drivers are being asked right now.',
  KeepLooking: 'Keep looking',
});

/** Asks before Back ends the search for a driver, since Back may have been pressed by mistake. */
export function StopSearchQuestion({ onAsked }: { onAsked?(): void }) {
  const { stopSearchModalRef: sheet } = useRefsContext();
  const booking = useAppSelector(state => selectBookingDetailsWithId(state, selectAwaitedBookingId(state)));
  const deposit = useDepositBack(booking, false);
  return (
    <DoubleActionModal
      doubleActionModalRef={sheet}
      onAsked={onAsked}
      titleTextKey={texts.StopLookingForADriver}
      subtitleTextKey={deposit ? depositBackKey(deposit) : texts.StopLookingDescription}
      subtitleArgs={deposit?.args}
      primaryButtonTextKey={texts.KeepLooking}
      secondaryButtonTextKey="CancelRide"
      onPrimaryAction={() => sheet.current?.dismiss()}
      onSecondaryAction={() => {
        sheet.current?.dismiss();
        // Nobody waits for the outcome here: `cancelSearch` starts only in the phase 'looking', so
        // a further press while it runs does nothing.
        void cancelSearch();
      }}
    />
  );
}
