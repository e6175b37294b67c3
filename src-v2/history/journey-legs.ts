/*
 * Turns the legs of a journey into the lines that its details and its invoice show. `bookedLegs`
 * picks and orders them, `buildJourneyLegsData` also leaves out cancelled legs that cost nothing,
 * and `toInvoiceLeg` writes each one out. Sorting happens on the array that `filter` has made, so
 * the caller's legs keep their order.
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import { amountText } from '@/i18n/formats/money';
import { getTranslationString as t } from '@/i18n/translate';
import { renderArg } from '@/i18n/translation-args';
import { paidForLeg, wasCalledOff } from '@/transit/journey/journey-prices';
import { legLines } from '@/transit/legs/leg-ends';
import { getTransitLocation } from '@/transit/legs/leg-places';
import { extractCategories } from '@/transit/legs/passengers/selections';
import { getMetroLineTranslationArg } from '@/transit/modes/line-names';
import { getUIDisplayTravelMode } from '@/transit/modes/modes';
import { removeWordBuses } from '@/transit/modes/tier-names';
import { pastRideTexts as texts } from './details/details-texts';
import { historyTexts } from './history-texts';

/** A leg as the details and the invoice tell it. */
export interface JourneyInvoiceLeg {
  order: number;
  mode: string;
  /**
   * Empty when nothing was paid for the leg.
   */
  fare: string;
  sourceAddress: string;
  destinationAddress: string;
  details: { label: string; value: string }[];
}

/**
 * Pairs of a text key and a value that may be missing; `toInvoiceLeg` drops pairs without a value
 * and translates the rest. A new detail therefore needs no check of its own here.
 */
function detailsOf(leg: LegInfo) {
  const { tag, contents } = leg.legExtraInfo;
  if (tag === 'Walk') return [];
  if (tag === 'Taxi')
    return [
      [texts.RideDriver, contents.driverName],
      [texts.RideVehicle, contents.vehicleNumber],
    ] as const;
  // Adds up the tickets over the passenger categories; one without a quantity counts as 0. Two
  // adults and a child give 3, and a sum of 0 shows no row.
  const passengers = extractCategories(leg).reduce(
    (sum, each) => sum + (each.categorySelectedQuantity ?? 0),
    0,
  );
  // A bus goes by its route. Other modes go by the colours of their lines, joined where the rider
  // changes, as in "Purple, Green". A metro has no class to tell.
  return [
    [
      texts.LegLine,
      tag === 'Bus'
        ? contents.routeName
        : legLines(leg)
            ?.map(({ lineColor }) => renderArg(getMetroLineTranslationArg(lineColor)))
            .filter(Boolean)
            .join(', '),
    ],
    [
      texts.LegClass,
      tag === 'Metro' ? undefined : removeWordBuses(contents.selectedServiceTier?.serviceTierName),
    ],
    [texts.LegPassengers, passengers > 0 ? String(passengers) : undefined],
    [texts.LegTicketNumber, contents.ticketNo?.join(', ')],
  ] as const;
}

export function toInvoiceLeg(leg: LegInfo): JourneyInvoiceLeg {
  const modeKey = getUIDisplayTravelMode(leg.travelMode);
  // A mode without a text of its own is shown by its raw name.
  const mode = modeKey ? t(modeKey) : leg.travelMode;
  // What the leg cost in the end, refunds taken off: a ticket of 35 with 30 refunded shows 5. The
  // leg's `totalFare` gives just the currency.
  const paid = paidForLeg(leg);
  return {
    order: leg.order,
    mode: wasCalledOff(leg) ? `${mode} • ${t(historyTexts.Cancelled)}` : mode,
    fare: paid ? amountText(paid, leg.totalFare?.currency) : '',
    sourceAddress: getTransitLocation(leg, true),
    destinationAddress: getTransitLocation(leg, false),
    details: detailsOf(leg).flatMap(([label, value]) => (value ? { label: t(label), value } : [])),
  };
}

/**
 * The legs in their order, without walks and the rides that weren't booked. Those called off are among them.
 */
export const bookedLegs = (legs: readonly LegInfo[]) =>
  legs
    .filter(({ travelMode, bookingStatus }) => travelMode !== 'Walk' && bookingStatus.tag !== 'TaxiEstimate')
    .sort((a, b) => a.order - b.order);

/** The legs of an invoice: all that were made, and those called off that have still cost something. */
export const buildJourneyLegsData = (legs: readonly LegInfo[]) =>
  bookedLegs(legs)
    .filter(leg => !wasCalledOff(leg) || paidForLeg(leg) > 0)
    .map(toInvoiceLeg);
