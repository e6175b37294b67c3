/*
 * Measures how well the engine finds the rider's leg again after the phone has gone some minutes
 * without a fix. A phone is followed fix by fix along each seeded journey, and at sample moments a
 * branch of its state skips the minutes in the pocket and is then fed fixes again. The leg that
 * the engine holds open is compared with the legs that the true course of the journey allows, at
 * the first fix and a minute later. The main phone goes on as if never pocketed, so one journey
 * gives many samples, and the shares of right answers must beat the bounds of each row.
 */
import { isFinished, isIn, type Legs, MISSED } from '@/transit/journey/live-leg';
import type { History } from '@/transit/live/engine/checks/fixes';
import { firstLook, step } from '@/transit/live/engine/step';
import { withFix } from '@/transit/live/engine/tracking/location-history';
import { vehicleReportOf } from '@/transit/live/engine/tracking/vehicle-report';
import { known } from '../network/network';
import { journeyStatusOf } from './journey-status';
import { liveLegsOf, seededFix, seededJourneys, timedStages } from './seeded-journey';
import { scattered } from './trace';

/** `JOURNEYS=60 npx jest pocketed` measures as many, and prints the table. */
const journeyCount = Number(process.env.JOURNEYS ?? 6);

const MINUTE_MS = 60_000;
const FIX_MS = 10_000;
/** Around a change of leg, both are right for so long. */
const LATE_MS = 45_000;
const LATE_IN_STATION_MS = 120_000;
/**
 * On foot the next leg counts as right this long before the end: with a walk that ends at 600 s,
 * it does from 490 s on.
 */
const EARLY_ON_FOOT_MS = 110_000;
const POOR = { scatter: 250, accuracy: 400 };

interface Phone {
  legs: Legs;
  fixes: History;
}
type Traveller = Awaited<ReturnType<typeof seededJourneys>>[number];

/** A traveller's phone. Underground, every other one has no fixes and the rest have poor ones. */
function phoneOf({ world, journey, seed }: Traveller, hasPoorFixes: boolean) {
  const stages = timedStages(world, journey);
  // At exactly `endsAt` the next stage has begun, and from the last end on there is no stage to
  // find.
  const stageAt = (time: number) => stages.find(({ endsAt }) => time < endsAt);
  const reports = new Map<number, ReturnType<typeof vehicleReportOf>>();
  function vehiclesAt(now: number) {
    // The main phone and its branches ask for the same minutes, so the report for a time is worked
    // out once and shared.
    const report = reports.get(now) ?? vehicleReportOf(journeyStatusOf({ ...world, now }, journey), now);
    reports.set(now, report);
    return report;
  }
  function fixAt(now: number) {
    const here = known(stageAt(now)).at(now);
    const tick = (now - world.now) / FIX_MS;
    if (!here.isUnderground && !hasPoorFixes) return seededFix(here.position, seed, tick).fix;
    // When good fixes are asked for, only underground times get this far: odd seeds have no fix
    // there, and even ones go on to a poor one. When poor fixes are asked for, they are poor above
    // ground too.
    if (seed % 2 && !hasPoorFixes) return undefined;
    return { ...scattered(here.position, POOR.scatter, seed, tick), accuracy: POOR.accuracy };
  }
  return {
    endsAt: known(stages.at(-1)).endsAt,
    stageAt: (time: number) => known(stageAt(time)),
    rightLegsAt: (time: number) =>
      stages.flatMap(({ kind, legIndex, startsAt, endsAt }, i) => {
        const lateMs = kind === 'ride' && stages[i + 1]?.kind === 'street' ? LATE_IN_STATION_MS : LATE_MS;
        // A wait needs no grace, since its ride has the same `legIndex`. Other stages stay right
        // for a while after their end, so both legs are allowed around a change: a ride that ends
        // at 900 s before a walk counts until 1020 s.
        if (time < startsAt || time >= endsAt + (kind === 'wait' ? 0 : lateMs)) return [];
        const isNearlyOver = kind === 'street' && time >= endsAt - EARLY_ON_FOOT_MS;
        return isNearlyOver ? [legIndex, legIndex + 1] : [legIndex];
      }),
    look: ({ legs, fixes }: Phone, now: number) => firstLook(legs, fixes, vehiclesAt(now), now),
    follow({ legs, fixes }: Phone, now: number): Phone {
      const fix = fixAt(now);
      // Without a fix the history stays as it was, but the engine still takes its step, with the
      // new time and vehicles.
      const history = fix ? withFix(fixes, { ...fix, timestamp: now }) : fixes;
      return {
        legs: step(legs, history, vehiclesAt(now - ((now - world.now) % MINUTE_MS)), now),
        fixes: history,
      };
    },
  };
}

const openLegOf = (legs: Legs) => {
  // When all legs are finished, the answer is one past the last index, which compares as further
  // on than any leg.
  const open = legs.findIndex(leg => !isFinished(leg));
  return open < 0 ? legs.length : open;
};

/**
 * Pockets the phone at every second minute of a journey, and looks at it when it is
 * taken out, and a minute later.
 */
function pocketedPhones(traveller: Traveller, minutes: number, hasPoorFixes: boolean) {
  const { world, journey } = traveller;
  const { follow, look, endsAt, stageAt, rightLegsAt } = phoneOf(traveller, hasPoorFixes);
  const seen = [];
  let phone: Phone = { legs: liveLegsOf(world, journey), fixes: [] };
  // The last look comes `minutes` + 1 minutes after `now` and must fall before the journey's end,
  // or `stageAt` would have no stage to give. With 5 minutes in the pocket, a journey of 30 is
  // sampled before minute 24.
  for (let now = world.now; now + (minutes + 1) * MINUTE_MS < endsAt; now += FIX_MS) {
    phone = follow(phone, now);
    if ((now - world.now) % (2 * MINUTE_MS)) continue;
    const takenOut = now + minutes * MINUTE_MS;
    /** Whether the rider is told that they miss a vehicle which they are in, or have left. */
    const isMisledBy = ({ legs }: Phone, time: number) => {
      const { legIndex, kind } = stageAt(time);
      // Only the open leg and the one after it are examined. During the ride of leg 2 a missed leg
      // 2 misleads; during the wait for it, only an earlier one does.
      const current = openLegOf(legs);
      return legs
        .slice(current, current + 2)
        .some((leg, i) => isIn(leg, MISSED) && current + i < legIndex + (kind === 'ride' ? 1 : 0));
    };
    let after = phone;
    // Branches from `phone`, as `after` does, so the first fix isn't counted twice in the minute
    // that follows.
    const takenOutPhone = follow(phone, takenOut);
    const shownAtOnce = openLegOf(look(takenOutPhone, takenOut));
    let isMisled = isMisledBy(phone, now);
    // Seven fixes, from 0 s to 60 s after the phone is taken out. With `minutes` at 0 the loop
    // doesn't run, `after` stays the phone that was never pocketed, and `time` below is `takenOut`
    // itself.
    for (let time = takenOut; minutes && time <= takenOut + MINUTE_MS; time += FIX_MS) {
      after = follow(after, time);
      isMisled ||= isMisledBy(after, time);
    }
    const time = takenOut + (minutes && MINUTE_MS);
    const { legIndex } = stageAt(time);
    const current = openLegOf(after.legs);
    seen.push({
      isRight: rightLegsAt(time).includes(current),
      isRightAtOnce: rightLegsAt(takenOut).includes(shownAtOnce),
      isAhead: current > Math.max(...rightLegsAt(time)),
      hasChanged: stageAt(now).legIndex !== legIndex,
      isMisled,
    });
  }
  return seen;
}

test.each([
  { minutes: 0, atOnce: 98, least: 98, fixes: 'good' },
  { minutes: 1, atOnce: 98, least: 98, fixes: 'good' },
  { minutes: 5, atOnce: 95, least: 98, fixes: 'good' },
  { minutes: 20, atOnce: 90, least: 97, fixes: 'good' },
  { minutes: 20, atOnce: 75, least: 75, fixes: 'poor' },
])(
  'after $minutes minutes in a pocket, the first fix mostly finds the leg, and a minute of them does ($fixes fixes)',
  async row => {
    const { minutes, atOnce, least, fixes } = row;
    const travellers = await seededJourneys(journeyCount);
    const seen = travellers.flatMap(traveller => pocketedPhones(traveller, minutes, fixes === 'poor'));
    const percent = (of: typeof seen, by: 'isRight' | 'isRightAtOnce' = 'isRight') =>
      (100 * of.filter(each => each[by]).length) / of.length;
    const changed = seen.filter(({ hasChanged }) => hasChanged);
    const [misled, ahead] = [
      seen.filter(({ isMisled }) => isMisled).length,
      seen.filter(({ isAhead }) => isAhead).length,
    ];
    if (process.env.JOURNEYS)
      process.stdout.write(
        `${minutes} min, ${fixes} fixes: ${seen.length} cases, right at once ${percent(seen, 'isRightAtOnce').toFixed(1)} %, ` +
          `after a minute ${percent(seen).toFixed(1)} %, ` +
          `after a change of leg ${percent(changed).toFixed(1)} % of ${changed.length}, ahead ${ahead}, misled ${misled}\n`,
      );
    expect(percent(seen, 'isRightAtOnce')).toBeGreaterThan(atOnce);
    expect(percent(seen)).toBeGreaterThan(least);
    // Both limits grow with the number of cases. Of 500 cases none may be misled, as 1 is not
    // below 0.5, and at most 4 may be ahead.
    expect(misled).toBeLessThan(seen.length / 1000);
    expect(ahead).toBeLessThan(seen.length / 100);
  },
  1_200_000,
);
