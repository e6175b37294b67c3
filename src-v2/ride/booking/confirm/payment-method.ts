/*
 * Turns the rider's stored choice of payment into what a booking request carries: a card id, an
 * instrument and that instrument's query text. Card details come from one lookup, and cash stands
 * in where it yields nothing.
 */
import type { PaymentInstrument } from '@/api/entities/money/payments';
import type { RiderRecord } from '@/app/rider/rider-record';
import { cardOf, getPaymentInstrumentFromCustomerCard } from '@/payments/payment-instrument';

type PaymentMethod = RiderRecord['selectedPaymentMethod'] | undefined;

const CASH_PAYMENT_INSTRUMENT: PaymentInstrument = { instrumentType: 'Cash' };

/** Where cards aren't taken, the rider pays in cash whatever was chosen. */
export const resolvePaymentMethod = (method: PaymentMethod, areCardsTaken: boolean): PaymentMethod =>
  areCardsTaken ? method : 'Cash';

/**
 * An empty card id becomes undefined too, like a missing card.
 */
export const getSelectedPaymentMethodId = (method: PaymentMethod): string | undefined =>
  cardOf(method)?.cardId || undefined;

/**
 * No card, or one without an instrument, gives cash, so callers need no check.
 */
export const getSelectedPaymentInstrument = (method: PaymentMethod): PaymentInstrument =>
  getPaymentInstrumentFromCustomerCard(cardOf(method)) ?? CASH_PAYMENT_INSTRUMENT;

/** "Cash", "Card_DefaultCardType" */
export const toPaymentInstrumentQueryParam = (instrument: PaymentInstrument): string =>
  'instrumentName' in instrument
    ? `${instrument.instrumentType}_${instrument.instrumentName}`
    : instrument.instrumentType;
