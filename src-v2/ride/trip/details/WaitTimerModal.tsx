/*
 * Shows a sheet that explains the waiting time and, where the booking's terms carry a rate above
 * zero, adds what waiting costs. The booking id leads to the booking, and the booking to its terms
 * in the store. The sheet and its button both end in the same onClose.
 */
import { shallowEqual } from 'react-redux';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { Button } from '@/design/button/Button';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { getCurrency } from '@/i18n/formats/money';
import { selectWaitingTerms } from '../../fares/waiting-terms';
import { detailsTexts as texts } from '../../shared/details/details-texts';

/** Explains the waiting timer, with the booked rate where one is known. */
export function WaitTimerModal({ bookingId, onClose }: { bookingId: string; onClose(): void }) {
  const { booking } = useRide(bookingId);
  // shallowEqual compares the result field by field, so a new object with the same rate and free
  // minutes doesn't render the sheet again.
  const { ratePerMinute, freeMinutes } = useAppSelector(
    state => selectWaitingTerms(state, booking),
    shallowEqual,
  );
  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame testID="wait-timer-modal" titleKey={texts.waitTimerTitle}>
        <Text textKey={texts.waitTimerDescription} type="body-2" />
        {ratePerMinute > 0 && (
          <Text
            textKey={texts.waitTimerCharge}
            args={[ratePerMinute, getCurrency(booking?.estimatedFareWithCurrency.currency), freeMinutes]}
            type="body-1"
          />
        )}
        <Button textKey={texts.Gotit} testID="wait-timer-modal-got-it" onPress={onClose} />
      </SheetFrame>
    </ShownSheet>
  );
}
