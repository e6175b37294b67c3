/*
 * Defines the known kinds of fare items, with the label and the form of amount that belong to
 * them. The one table fareKinds gives the type of the codes, their order and the lookups, so a new
 * kind is added there and its place decides where it is sorted. Codes that the table doesn't know
 * are treated as NONE.
 */
import { defineTexts } from '@/i18n/define-texts';
import { type AnyTextKey, getTranslationString } from '@/i18n/translate';

export const fareTexts = defineTexts({
  BaseFare: 'Base fare',
  Perkmcharges: 'Distance charge',
  PerkmchargesRoundTrip: 'Distance charge, round trip',
  Perhourcharges: 'Time charge',
  PickupCharges: 'Pickup charge',
  ParkingCharges: 'Parking charges',
  PerStopCharges: 'Charge per stop',
  TollChargesStr: 'Toll charges',
  StatePermitCharge: 'State permit charge',
  PetCharges: 'Pet charge',
  BusinessDiscount: 'Business discount',
  PersonalDiscount: 'Personal discount',
  WaitingChargeRate: 'Waiting charge',
  NightCharge: 'Night charge',
  NightChargesBetween: 'Night charges apply between {0} and {1}.',
  NightChargesApplicable: 'The fare includes the night charge, which applies from {0} to {1}.',
  FreeWaitingMinutesNote: 'The first {0} minutes of waiting are free.',
  DriverInsurance: 'Driver’s health insurance',
  FarePerKm: '{0}/km',
  FarePerHour: '{0}/hr',
  FarePerMinute: '{0}/min',
});

export type AmountForm = 'money' | 'perKm' | 'perHour' | 'perMinute' | 'percent';

interface FareKind {
  /** A kind without a label has no row of its own. */
  label?: { textKey: AnyTextKey } | { text: string };
  form: AmountForm;
}

const row = (textKey: AnyTextKey, form: AmountForm = 'money'): FareKind => ({ label: { textKey }, form });
/**
 * The text is shown as it stands, whatever the rider's language.
 */
const untranslatedRow = (text: string): FareKind => ({ label: { text }, form: 'money' });
/**
 * For items without a row of their own, such as the hours of the night charge, which other lines
 * read.
 */
const noRow: FareKind = { form: 'money' };

/** The kinds of fare items, in the order of rate card and invoice. NONE stands for all others. */
const fareKinds = {
  BASE_FARE: row(fareTexts.BaseFare),
  MIN_FARE: row(fareTexts.BaseFare),
  PLANNED_PER_KM_CHARGE: row(fareTexts.Perkmcharges, 'perKm'),
  PLANNED_PER_KM_CHARGE_ROUND_TRIP: row(fareTexts.PerkmchargesRoundTrip, 'perKm'),
  PER_HOUR_CHARGE: row(fareTexts.Perhourcharges, 'perHour'),
  DEAD_KILOMETER_FARE: row(fareTexts.PickupCharges),
  WAITING_CHARGE_RATE_PER_MIN: row(fareTexts.WaitingChargeRate, 'perMinute'),
  FREE_WAITING_TIME_IN_MINUTES: noRow,
  PER_STOP_CHARGES: row(fareTexts.PerStopCharges),
  PARKING_CHARGE: row(fareTexts.ParkingCharges),
  TOLL_CHARGES: row(fareTexts.TollChargesStr),
  STATE_ENTRY_PERMIT_CHARGES: row(fareTexts.StatePermitCharge),
  PET_CHARGES: row(fareTexts.PetCharges),
  PRIORITY_CHARGES: untranslatedRow('Priority Charges'),
  DRIVER_ALLOWANCE: untranslatedRow('Driver Allowance'),
  AIRPORT_CONVENIENCE_FEE: untranslatedRow('Airport Convenience Fee'),
  NIGHT_SHIFT_CHARGE: noRow,
  NIGHT_SHIFT_START_TIME_IN_SECONDS: noRow,
  NIGHT_SHIFT_END_TIME_IN_SECONDS: noRow,
  NONE: noRow,
  BUSINESS_DISCOUNT: row(fareTexts.BusinessDiscount),
  BUSINESS_DISCOUNT_PERCENTAGE: row(fareTexts.BusinessDiscount, 'percent'),
  PERSONAL_DISCOUNT_PERCENTAGE: row(fareTexts.PersonalDiscount, 'percent'),
  /** What the rider gives on top. */
  BUYER_ADDITIONAL_AMOUNT: row(fareTexts.DriverInsurance),
} satisfies Record<string, FareKind>;

/**
 * The table is checked with "satisfies" instead of being annotated, which keeps its exact keys; as
 * a plain Record this type would be any string.
 */
export type FareTypes = keyof typeof fareKinds;

/**
 * Object.keys keeps the order in which such keys were written, so moving an entry above moves its
 * line on the rate card.
 */
export const fareTypesInOrder = Object.keys(fareKinds) as FareTypes[];

/**
 * TOLL_CHARGES gets order 10. An unknown code such as RIDE_TIP becomes NONE with order 19, after
 * the night charge and before the discounts, so the caller must keep the description if it wants
 * to name the item.
 */
export function getFareType(description: string): { name: FareTypes; invoiceOrder: number } {
  const name = fareTypesInOrder.find(kind => kind === description) ?? 'NONE';
  return { name, invoiceOrder: fareTypesInOrder.indexOf(name) };
}

export const formOf = (kind: FareTypes) => fareKinds[kind].form;

/** The kind's label in the rider's language; empty for a kind without a row. */
export function getKey(kind: FareTypes): string {
  const { label } = fareKinds[kind];
  if (!label) return '';
  // Translated at the time of the call, so a change of language needs no rebuilding of the table.
  return 'text' in label ? label.text : getTranslationString(label.textKey);
}
