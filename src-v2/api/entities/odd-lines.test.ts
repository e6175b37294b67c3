/*
 * Alters one list at a time in the sample answers and checks how much of the answer is lost.
 * `listsIn` finds the paths of the lists, `changed` copies an answer with one of them altered, and
 * `costly` names those whose change makes the whole answer unreadable. The first two tests compare
 * these names with what is expected, and the others look at the values read from single samples.
 */
import { readAnswer } from '../codec/read-answer';
import { notificationPreference } from '../samples/account';
import { metroJourney } from '../samples/journeys';
import { stationPoint } from '../samples/places';
import { sampleAnswers } from '../samples/sample-answers';
import { decodeServiceabilityRes } from './places/serviceability';
import { decodeNotificationPreferenceOnlyResp } from './rider/notification-preference';
import { decodeJourneyInfoResp } from './transit/journeys';

type Path = readonly (string | number)[];

/** Where an answer holds lists. */
function listsIn(json: unknown, path: Path = []): Path[] {
  // Null needs its own check, because its `typeof` is 'object' too and `Object.entries` would
  // throw on it.
  if (typeof json !== 'object' || json === null) return [];
  const inner = Object.entries(json).flatMap(([key, value]) => listsIn(value, [...path, key]));
  // A list adds its own path before those of the lists within it. An answer that is itself a list
  // has the empty path.
  return Array.isArray(json) ? [path, ...inner] : inner;
}

/**
 * Follows the path one key per call and copies each object or list on the way, so the shared
 * samples stay intact for the next path. At the end of the path `change` gets the original list
 * itself, and must return something new instead of writing into it.
 */
function changed(json: unknown, [key, ...rest]: Path, change: (list: unknown[]) => unknown): unknown {
  if (key === undefined) return change(json as unknown[]);
  const copy = (Array.isArray(json) ? [...json] : { ...(json as object) }) as Record<string, unknown>;
  copy[key] = changed(copy[key], rest, change);
  return copy;
}

/** The lists for which such a change makes the whole answer unreadable. */
function costly(change: (list: unknown[]) => unknown): string[] {
  // Names leave out list positions: the path legs, 1, legExtraInfo, contents, routeInfo in the
  // sample 'journey' becomes 'journey.legs.legExtraInfo.contents.routeInfo'.
  const found = sampleAnswers.flatMap(([name, decode, answer]) =>
    listsIn(answer)
      .filter(path => !readAnswer(decode, changed(answer, path, change)).ok)
      .map(path => [name, ...path.filter(key => Number.isNaN(Number(key)))].join('.')),
  );
  // Several legs can yield the same name, which is kept once, where it was first found. The order
  // matters to `toEqual`.
  return [...new Set(found)];
}

test('a line that can’t be read costs only itself, unless the rest would be wrong without it', () => {
  expect(costly(lines => [...lines, { odd: true }])).toEqual([
    // The app saves these contacts as a whole list, so one that was left out would be deleted.
    'emergency settings.defaultEmergencyNumbers',
    // Without one of its parts, the way from start to end would have a gap.
    'list of search results.stops',
    'journey.legs',
    'journey.legs.legExtraInfo.contents.routeInfo',
  ]);
});

test('null in place of a list inside an answer costs nothing', () => {
  // A name such as 'list of search results' without a dot is an answer that is itself a list, and
  // null in its place leaves nothing to read. Lists further inside such answers have a dot in
  // their names and still count.
  expect(costly(() => null).filter(name => !name.startsWith('list of ') || name.includes('.'))).toEqual([]);
});

test('a category that the app doesn’t know leaves the rider’s choice of notifications as it is', () => {
  const { notificationPreference: chosen } = notificationPreference;
  const enabledCategories = ['SAFETY', 'HOROSCOPES'];
  // Calls the decoder directly, so the unknown category must be dropped even without the leniency
  // of `readAnswer`.
  const read = decodeNotificationPreferenceOnlyResp({
    notificationPreference: { ...chosen, enabledCategories },
  });
  expect(read).toHaveProperty('value.notificationPreference.enabledCategories', ['SAFETY']);
});

test('passengers of a kind that the app doesn’t know are still on their ticket', () => {
  // Leads to the passengers of the second leg. The guide is put right after the first of them,
  // hence the position 1 in the check below.
  const path = ['legs', 1, 'legExtraInfo', 'contents', 'categories'];
  const withGuide = changed(metroJourney, path, ([adult]) => [
    adult,
    { ...(adult as object), categoryName: 'GUIDE' },
  ]);
  const read = decodeJourneyInfoResp(withGuide);
  expect(read).toHaveProperty('value.legs.1.legExtraInfo.contents.categories.1.categoryName', 'GUIDE');
});

test('what can’t be read in an optional record costs only itself, too', () => {
  const { offer } = metroJourney;
  // `offerIds` is a required list of the offer, yet null there must not cost the offer, nor may
  // the odd line cost its neighbours.
  const offered = { ...offer, offerIds: null, offerListResp: [...offer.offerListResp, { odd: true }] };
  expect(readAnswer(decodeJourneyInfoResp, { ...metroJourney, offer: offered })).toHaveProperty(
    'value.offer.offerListResp',
    offer.offerListResp,
  );

  const specialLocation = { ...stationPoint.specialLocation, linkedLocationsIds: null, gates: null };
  expect(readAnswer(decodeServiceabilityRes, { ...stationPoint, specialLocation })).toHaveProperty(
    'value.specialLocation.gatesInfo.length',
    2,
  );
});
