/*
 * Damages sample answers in one random place each and checks that their decoders give either a
 * value or one of the usual reasons. Each round parses a fresh copy from text, damages it, decodes
 * it and compares its text before and after, so a decoder that writes into its input is caught.
 * The seeded generator repeats the same damage in each run, so a failure can be reproduced.
 */
import { foundDestinations, stationPoint } from '../samples/places';
import { sampleAnswers } from '../samples/sample-answers';
import { decodeSearchDestinationsResp } from './places/place-search';
import { decodeServiceabilityRes } from './places/serviceability';

const ANSWERS = 10_000;

/** Random numbers from 0 up to `below`, the same ones in every run. */
function seeded(seed: number) {
  let state = seed;
  return (below: number) => {
    // `Math.imul` keeps the low 32 bits of the product, and `>>> 0` makes the sum unsigned, so the
    // division below stays under 1 and the result under `below`.
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * below);
  };
}

const oddities = [
  'null',
  'true',
  '-7.5',
  '1e300',
  '""',
  '"constructor"',
  '"__proto__"',
  '[]',
  '[null]',
  '[[]]',
  '{}',
  '{"__proto__": {"amount": 1}}',
  '{"tag": "toString", "status": "valueOf"}',
];

/** Puts something odd in a random place of an answer, or takes out what stands there. */
function damage(answer: unknown, random: (below: number) => number): unknown {
  // `JSON.parse` makes `__proto__` an ordinary key of the object, which an object literal wouldn't
  // do.
  const oddity: unknown = JSON.parse(oddities[random(oddities.length)] as string);
  let holder = answer as Record<string, unknown>;
  for (;;) {
    const keys = Object.keys(holder);
    const key = keys[random(keys.length)];
    // An empty object or list ends here: `random(0)` is 0 and `keys[0]` is undefined, so the
    // oddity replaces the whole answer.
    if (key === undefined) return oddity;
    const inner = holder[key];
    if (inner !== null && typeof inner === 'object' && random(5) > 0) {
      holder = inner as Record<string, unknown>;
      continue;
    }
    // In a list, `delete` leaves a hole, which `JSON.stringify` writes as null.
    if (random(4) === 0) delete holder[key];
    else holder[key] = oddity;
    return answer;
  }
}

test('a damaged answer gives a value or a reason, and nothing throws', () => {
  const samples = [
    ...sampleAnswers,
    ['found destinations', decodeSearchDestinationsResp, foundDestinations] as const,
    ['station', decodeServiceabilityRes, stationPoint] as const,
  ].map(([, decode, answer]) => ({ decode, text: JSON.stringify(answer) }));
  const random = seeded(2026);
  const outcomes = { values: 0, reasons: new Set<string>() };

  for (let i = 0; i < ANSWERS; i++) {
    const { decode, text } = samples[i % samples.length] as (typeof samples)[number];
    const damaged = damage(JSON.parse(text), random);
    const before = JSON.stringify(damaged);
    const result = decode(damaged);
    if (result.ok) outcomes.values++;
    else outcomes.reasons.add(result.reason);
    if (JSON.stringify(damaged) !== before) throw new Error(`The answer was changed: ${before}`);
  }

  // Both bounds together prove that the damage sometimes matters and sometimes doesn't: over 1,000
  // values, but fewer than 10,000.
  expect(outcomes.values).toBeGreaterThan(ANSWERS / 10);
  expect(outcomes.values).toBeLessThan(ANSWERS);
  const usual =
    /^(Panic! \w+ (is )?not (found|of array)|\w+ is coming as undefined|Invalid (\w+ )?value|error in parsing \w+|response type is not array)$/;
  expect([...outcomes.reasons].filter(reason => !usual.test(reason))).toEqual([]);
  // Fails if a decoder let the `__proto__` oddity write `amount` into the prototype that all plain
  // objects share.
  expect(({} as { amount?: number }).amount).toBeUndefined();
});
