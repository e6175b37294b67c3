/*
 * Keeps the passes the rider holds in a stored record and turns them into the backend's answers. A
 * purchase adds a period to a pass; reading turns paid periods into transactions, and the ones
 * that are not over into the answer for the whole pass. No status is stored: it is worked out from
 * the mock clock at each read, so a pass starts and expires without being saved again. Past
 * purchases are generated on request and never enter the record.
 */
import type {
  PassAPIEntity,
  PurchasedPassAPIEntity,
  PurchasedPassTransactionAPIEntity,
} from '@/api/entities/transit/passes';
import { DAY_MS, endDateOf, istMidnightOf } from '@/transit/passes/pass-dates';
import { mockClock } from '../mock-clock';
import { storedRecord } from '../stored-record';
import { iso, refundAnswer } from '../transit/answers/leg-info';
import type { MockRefund } from '../transit/journeys/legs';
import { categoryOf, passesOnSale, passTypeOf, productOf } from './passes-on-sale';

const MOST_PHOTO_CHANGES = 3;

/** What one payment has bought. `startsAt` is a midnight in India. */
export interface Period {
  id: string;
  startsAt: number;
  boughtAt: number;
  isPaid: boolean;
}

/** The rider has one pass of each kind at most; buying it again adds a period. */
export interface HeldPass {
  code: string;
  periods: Period[];
  mediaId?: string;
  /**
   * Counts replacements only; the first photo of a pass leaves it at 0.
   */
  photoChanges: number;
  /**
   * Undefined until a verification has gone through; a later one overwrites it.
   */
  verifiedOn?: string;
  hasRoutes?: boolean;
}

const stored = storedRecord<Partial<Record<string, HeldPass>>>('passes', {});

export const passIdOf = (code: string) => `mock-pass-${code}`;
/**
 * The number follows from the product's place in `passesOnSale`: GOLD is 7402110, DIAMOND 7402111,
 * TOURIST 7402112. `activateToday` finds a pass by it, so reordering the products renumbers the
 * passes.
 */
export const passNumberOf = (code: string) => String(7_402_110 + passesOnSale.indexOf(productOf(code)));

export const heldPasses = {
  all: () => Object.values(stored.get()).filter(pass => pass !== undefined),
  get: (id = '') => stored.get()[id],
  // The key is derived from the code, which is what keeps it to one entry for each kind of pass.
  save: (pass: HeldPass) => stored.update({ [passIdOf(pass.code)]: pass }),
};

/**
 * Creates the pass if the rider has none of this kind, else extends it. The id counts the periods,
 * so a second GOLD purchase becomes `mock-pass-GOLD:2`; removing periods would let ids repeat. An
 * order carries this id to mark the right period as paid.
 */
export function addPeriod(code: string, startsAt: number, changes: Partial<HeldPass>, isPaid = false) {
  const pass = heldPasses.get(passIdOf(code)) ?? { code, periods: [], photoChanges: 0 };
  const period = {
    id: `${passIdOf(code)}:${pass.periods.length + 1}`,
    startsAt,
    boughtAt: mockClock.now(),
    isPaid,
  };
  // `periods` comes last so that `changes` can't replace the list.
  heldPasses.save({ ...pass, ...changes, periods: [...pass.periods, period] });
  return period;
}

/** The last second of a period's last day. */
export const endOf = (code: string, { startsAt }: Period) =>
  endDateOf(productOf(code), startsAt) + DAY_MS - 1000;

/**
 * An end before now wins over everything else; otherwise a start later than now means PreBooked. A
 * period that starts at today's midnight is therefore Active at once.
 */
export function transactionOf(code: string, period: Period): PurchasedPassTransactionAPIEntity {
  const { amount, name: passName } = productOf(code);
  const [now, endsAt] = [mockClock.now(), endOf(code, period)];
  const running = period.startsAt > now ? 'PreBooked' : 'Active';
  return {
    id: period.id,
    amount,
    passName,
    passCode: code,
    passType: passTypeOf(code).passEnum,
    startDate: iso(period.startsAt),
    endDate: iso(endsAt),
    createdAt: iso(period.boughtAt),
    status: endsAt < now ? 'Expired' : running,
  };
}

/**
 * `filter` makes a new array, so the sort leaves the stored order alone. `passAnswer` relies on
 * the earliest start coming first.
 */
export const paidTransactionsOf = ({ code, periods }: HeldPass) =>
  periods
    .filter(({ isPaid }) => isPaid)
    .sort((a, b) => a.startsAt - b.startsAt)
    .map(period => transactionOf(code, period));

/** A pass as the list gives it; nothing for one that is unpaid or over. */
export function passAnswer(pass: HeldPass, isElsewhere: boolean): PurchasedPassAPIEntity | undefined {
  // With one period over, one running and one upcoming, the first is dropped, the running one
  // becomes `current` and the upcoming one a renewal. If nothing runs yet, `current` is itself
  // PreBooked.
  const [current, ...futureRenewals] = paidTransactionsOf(pass).filter(({ status }) => status !== 'Expired');
  if (!current) return undefined;
  const { code } = pass;
  // The dates and status are those of the current period alone. `daysToExpire` rounds up, so ten
  // hours left still count as 1, and the photo limit is two days after this period was bought.
  return {
    id: passIdOf(code),
    passNumber: passNumberOf(code),
    status: current.status,
    futureRenewals,
    startDate: current.startDate,
    expiryDate: current.endDate,
    purchaseDate: current.createdAt,
    daysToExpire: Math.ceil((Date.parse(current.endDate) - mockClock.now()) / DAY_MS),
    passEntity: { category: categoryOf(code), passDetails: productOf(code), passType: passTypeOf(code) },
    deviceMismatch: isElsewhere,
    deviceSwitchAllowed: isElsewhere,
    lastVerifiedVehicleNumber: pass.verifiedOn,
    isAutoVerified: pass.verifiedOn === '',
    isPreferredSourceAndDestinationSet: !!pass.hasRoutes,
    passPhotoMediaId: pass.mediaId,
    photoChangedCount: pass.photoChanges,
    maxPhotoChangeConfigCount: MOST_PHOTO_CHANGES,
    photoUploadTimeLimit: iso(Date.parse(current.createdAt) + 2 * DAY_MS),
  };
}

/** Whether the rider holds a pass that is valid on such a bus today. */
export const hasPassFor = (tier: PassAPIEntity['vehicleServiceTierType'][number]) =>
  heldPasses
    .all()
    .some(
      pass =>
        passAnswer(pass, false)?.status === 'Active' &&
        productOf(pass.code).vehicleServiceTierType.includes(tier),
    );

/**
 * Keyed by the index in `pastTransactions`, so index 4 is the purchase `past-5`. An entry without
 * a second value, such as the failed one, gets no refund.
 */
const ENDINGS: Partial<Record<number, [PurchasedPassTransactionAPIEntity['status'], MockRefund['status']?]>> =
  {
    1: ['RefundPending', 'PENDING'],
    3: ['Failed'],
    4: ['Refunded', 'SUCCESS'],
    9: ['RefundFailed', 'FAILURE'],
    14: ['RefundInitiated', 'MANUAL_REVIEW'],
  };

/** The purchases of the last two years. */
export const pastTransactions = () =>
  Array.from({ length: 23 }, (_, index): PurchasedPassTransactionAPIEntity => {
    // Starts lie 31 days apart: index 0 began 62 days ago and index 22 began 744 days ago.
    const startsAt = istMidnightOf(mockClock.now()) - (index + 2) * 31 * DAY_MS;
    // Bought on the day before the start, at a time that varies in steps of 61 minutes: index 0
    // gives 9:09 and index 10 gives 19:19.
    const boughtAt = startsAt - DAY_MS + (9 + (index % 11)) * 3_660_000;
    const bought = transactionOf(index % 4 === 2 ? 'DIAMOND' : 'GOLD', {
      id: `past-${index + 1}`,
      startsAt,
      boughtAt,
      isPaid: true,
    });
    // An index without an entry keeps the status that its dates give it.
    const [status = bought.status, refund] = ENDINGS[index] ?? [];
    return {
      ...bought,
      status,
      refunds: refund && [
        refundAnswer({ amount: bought.amount, status: refund, at: boughtAt }, `refund-${bought.id}`),
      ],
    };
  });
