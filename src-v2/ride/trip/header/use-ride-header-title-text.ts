/*
 * Gathers what the ride's header has to say. The stage picks the title: one kind of stage names
 * the planned start, and the others get their words from the stage's text builder, with waiting
 * charges and the current stop filled in. The minutes to pickup are worked out beside it and stay
 * undefined unless they should be seen.
 */
import { use } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { useEachSecond } from '@/app/time/use-each-second';
import { plannedStartOf } from '@/booking/booking-kind';
import { selectDriverETAWithId } from '@/booking/ride-selectors';
import { useRide } from '@/booking/use-ride';
import { selectNewFeatureFlags } from '@/config/selectors';
import { defineTexts } from '@/i18n/define-texts';
import { formatClockOfDay } from '@/i18n/formats/dates';
import { getCurrency } from '@/i18n/formats/money';
import { CurrentLanguage, getTranslationString } from '@/i18n/translate';
import { selectWaitingTerms } from '../../fares/waiting-terms';
import { isEndUnheardAt, stageTable } from '../../stage/stage-table';
import { buildDynamicIslandText } from '../../stage/stage-text';
import { useRideStatus } from '../../stage/use-ride-status';

const texts = defineTexts({ YourRideOf: 'Your ride of {0}' });

/** What the ride's header says: the stage in words, and how soon the driver is there. */
export function useRideHeaderTitleText(bookingId: string) {
  // Draws the title anew at once in another language.
  use(CurrentLanguage);
  const { booking, rideId, stopCondition } = useRide(bookingId);
  const stage = useRideStatus(bookingId);
  const rate = useAppSelector(state => selectWaitingTerms(state, booking).ratePerMinute);
  const { enableDriverPickupETA, maxDriverPickupEtaToShow } = useAppSelector(selectNewFeatureFlags);
  const driverETA = useAppSelector(state => selectDriverETAWithId(state, rideId));
  // All four must hold: the feature is on, the time is known, it isn't above the limit, and the
  // stage shows the road to the pickup. With a limit of 10, a driver 10 minutes away is shown and
  // one 11 minutes away is not.
  const isShown =
    enableDriverPickupETA &&
    driverETA !== undefined &&
    driverETA <= maxDriverPickupEtaToShow &&
    stageTable[stage].figure === 'roadToPickup';
  const currency = booking?.estimatedFareWithCurrency.currency;
  // Handed over as a function, so the text builder asks for the charge only if its words need it.
  // A rate of 2 reads as the currency sign followed by "2/min"; a rate of 0 gives an empty text.
  const getWaitingCharges = () => (rate > 0 ? `${getCurrency(currency)}${rate}/min` : '');
  return {
    stage,
    // Read again and again, since charges begin while the driver waits.
    titleText: useEachSecond(() =>
      isEndUnheardAt(stage)
        ? getTranslationString(texts.YourRideOf, [
            formatClockOfDay(new Date(booking ? plannedStartOf(booking) : 0)),
          ])
        : buildDynamicIslandText(stage, getWaitingCharges, stopCondition?.stop).trim(),
    ),
    etaMinutes: isShown ? driverETA : undefined,
  };
}
