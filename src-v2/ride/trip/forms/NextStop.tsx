/*
 * Shows the stop a rental goes to next, or that none is chosen yet, with a button that opens the
 * stop sheet. Whether there is a stop decides both the hint and the wording of the button, and the
 * row is left out when the stop can't be changed.
 */
import { useRide } from '@/booking/use-ride';
import { LineIcon } from '@/design/icons/LineIcon';
import { defineTexts } from '@/i18n/define-texts';
import { useCanChange } from '../../shared/changes/change-rules';
import { changeTexts } from '../../shared/changes/change-texts';
import { openRideSheet } from '../../shared/open-sheet';
import { OfferRow } from '../screen/OfferRow';

const texts = defineTexts({ RentalNextStop: 'Next stop', RentalHasNoStop: 'Not chosen yet' });

const onEditOrAddStopClicked = () => openRideSheet('stop');

/** Where a rental goes next, and the button that adds or edits that stop. */
export function NextStop({ bookingId }: { bookingId: string }) {
  // The last of the stops counts as the next one. An empty list gives undefined, which turns the
  // row into an offer to add a stop.
  const stop = useRide(bookingId).stops.at(-1);
  if (!useCanChange(bookingId, 'stop')) return null;
  return (
    <OfferRow
      icon={<LineIcon name="pin" size={20} />}
      titleKey={texts.RentalNextStop}
      hintKey={stop ? undefined : texts.RentalHasNoStop}
      hint={stop?.title}
      action={{
        testID: 'add-or-edit-stop',
        textKey: stop ? changeTexts.EditRentalStop : changeTexts.AddRentalStop,
        onPress: onEditOrAddStopClicked,
      }}
    />
  );
}
