/*
 * Stores one paid pass in the cache of a fresh app and checks whether the note shows up for a
 * given start day and kind of bus.
 */
import { passAnswer } from '@/devtools/mock-backend/passes/held-passes';
import { productOf } from '@/devtools/mock-backend/passes/passes-on-sale';
import { known } from '@/devtools/mock-backend/transit/network/network';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { savePurchasedPassesToCache } from '../../passes/data/pass-cache';
import { HeldPassNote } from './HeldPassNote';

const [onPass] = productOf('GOLD').vehicleServiceTierType;

// The second row changes only the kind of bus and the third only the start day, so each shows one
// reason for silence.
test.each([
  ['2026-12-20', onPass, true],
  ['2026-12-20', 'PREMIUM' as const, false],
  ['2027-01-05', onPass, false],
])(
  'with a pass from %s, a ride by %s is said to need no ticket: %s',
  async (start, serviceTierType, isTold) => {
    freshApp();
    // Midnight in India: 2026-12-20 becomes 18:30 UTC on the 19th.
    const period = { id: start, startsAt: Date.parse(`${start}T00:00:00+05:30`), boughtAt: 0, isPaid: true };
    savePurchasedPassesToCache([
      known(passAnswer({ code: 'GOLD', periods: [period], photoChanges: 0 }, false)),
    ]);
    renderInApp(<HeldPassNote serviceTierType={serviceTierType} />);
    expect(await rider.sees('pass-covers-ride')).toBe(isTold);
  },
);
