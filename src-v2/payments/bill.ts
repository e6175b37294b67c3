/** An amount, and when it was paid or came back, as far as that is known. */
export interface Sum {
  amount: number;
  at?: string;
}

/**
 * What became of the money for one ride, deposit, ticket or journey. Lists, details, invoices and PDFs show
 * what stands here, and work out nothing themselves.
 */
export interface Bill {
  /** What it costs in the end: the fare after its offers, or the fee of what was called off. */
  owed: Sum;
  paid: Sum;
  /** Of what was paid, this is back with the rider, */
  returned: Sum;
  /** this will be, */
  onItsWay: Sum;
  /** and this isn't given back. */
  kept: Sum;
  /** What the rider has still to pay. */
  due: Sum;
}

/** A refund in the backend's words. */
export interface BilledRefund {
  amount?: number;
  status?: string;
  createdAt?: string;
  completedAt?: string;
}

export const isSettled = ({ status }: BilledRefund) => status === 'SUCCESS';
/** One that was called off or refused brings nothing. */
export const isComing = ({ status = '' }: BilledRefund) =>
  ['PENDING', 'MANUAL_REVIEW', 'REFUND_REQUIRES_ACTION'].includes(status);

const inCents = (amount: number) => Math.round(amount * 100);

/** Adds in cents, since 0.1 + 0.2 isn't 0.3. */
export const sumOfAmounts = (items: readonly { amount?: number }[]) =>
  items.reduce((cents, { amount = 0 }) => cents + inCents(amount), 0) / 100;

const less = (from: Sum, ...parts: Sum[]): Sum => ({
  amount: Math.max(0, inCents(from.amount) - inCents(sumOfAmounts(parts))) / 100,
  at: from.at,
});

/** Several sums as one, with the time of the last. */
const together = (sums: readonly Sum[]): Sum => ({
  amount: sumOfAmounts(sums),
  at: sums
    .flatMap(({ amount, at }) => (amount > 0 && at ? at : []))
    .sort()
    .at(-1),
});

export function billFor(owed: Sum, paid: Sum, refunds: readonly BilledRefund[] = []): Bill {
  const sums = (of: typeof refunds) =>
    together(of.map(({ amount = 0, createdAt, completedAt }) => ({ amount, at: completedAt ?? createdAt })));
  const returned = sums(refunds.filter(isSettled));
  const onItsWay = sums(refunds.filter(isComing));
  return { owed, paid, returned, onItsWay, kept: less(paid, returned, onItsWay), due: less(owed, paid) };
}
