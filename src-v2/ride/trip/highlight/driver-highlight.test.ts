/*
 * Checks which praise a driver earns, and how long a chosen line is kept. The settings are those
 * for one city, with a tag highlight added, so the limits in the table are that city's.
 */
import { configManager } from '@/config/remote/config-manager';
import { chooseHighlight, conditionsOf, type DriverFacts, holdingConditionOf } from './driver-highlight';

const config = {
  ...configManager.getDriverHighlightConfig('bangalore'),
  driverTagHighlights: [{ tag: 'NightOwl', message: 'Drives at night' }],
};
/**
 * A driver for whom no condition holds, as the first row of the table confirms. Each row states
 * only how its driver differs.
 */
const plain = { avgRating: 4.3, numTrips: 100, cancellationRate: 6, likedByRidersNum: 0 };

const conditions = (stats: Partial<typeof plain>, facts: Partial<DriverFacts> = {}) =>
  conditionsOf(
    {
      isFavourite: false,
      isUpgrade: false,
      isNearby: false,
      profile: { driverStats: { ...plain, ...stats } },
      ...facts,
    },
    config,
  );

// The rows try the edges, such as 29 rides being too few for a top rating to count, and the order
// of precedence: a favourite goes before an upgrade, and an upgrade before a good rating.
test.each([
  [{}, {}, undefined],
  [{ avgRating: 4.4 }, {}, 'WELL_RATED'],
  [{ avgRating: 5, numTrips: 29 }, {}, undefined],
  [{ cancellationRate: 5 }, {}, 'LOW_CANCELLATION'],
  [{ cancellationRate: 0, numTrips: 0 }, {}, undefined],
  [{ numTrips: 1000 }, {}, 'EXPERIENCED'],
  [{ avgRating: 5 }, { isUpgrade: true }, 'UPGRADE'],
  [{}, { isUpgrade: true, isFavourite: true }, 'FAVORITE'],
  [{}, { profile: { driverStats: plain, driverTags: { NightOwl: 'yes' } } }, 'DRIVER_TAG'],
  [{}, { profile: undefined, isNearby: true }, 'NEARBY'],
])('a driver with %j and %j is praised as %s', (stats, facts, type) => {
  const all = conditions(stats, facts);
  expect(holdingConditionOf(all, chooseHighlight('ride', all, null))?.type).toBe(type);
});

// Three steps with the same kept line: its condition holds, then only another one does, then none.
test('a line stays while its reason holds, even beside a better one', () => {
  const kept = 'HighlightNearby';
  expect(chooseHighlight('ride', conditions({}, { isNearby: true, isUpgrade: true }), kept)).toBe(kept);
  expect(chooseHighlight('ride', conditions({}, { isUpgrade: true }), kept)).toBe('HighlightUpgrade');
  expect(chooseHighlight('ride', conditions({}), kept)).toBeNull();
});
