/*
 * Checks that changing saved places survives a failing backend, and that the naming rules hold.
 * Each change runs once for each call it makes and each kind of fault, against the mock backend.
 * The backend's list is then compared with the lists from before and after the change, and a
 * failed change is pressed again.
 */
import type { SavedReqLocationAPIEntity } from '@/api/entities/places/saved-places';
import { selectSavedLocations } from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';
import { callFaults } from '@/devtools/mock-backend/call-faults';
import { signedInRider, turn } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { deleteLocation, saveLocation, updateLocation } from './change-saved-locations';
import { getFavouriteTagIssue, sanitizeFavouriteTagName } from './favourite-tag-rules';
import { refetchSavedLocations } from './use-saved-locations';

const POST = 'POST /savedLocation';
const DELETE = 'DELETE /savedLocation/:tag';
const RUN = 'Morning run';

/**
 * Sorted, since a changed place may come back at another position in the list.
 */
const lines = (list: unknown) =>
  (list as SavedReqLocationAPIEntity[]).map(({ tag, lat }) => `${tag} ${lat}`).sort();
const others = ['Home 12.9352', 'Work 12.9698'];
const old = `${RUN} 12.9763`;
const place = (tag: string, lat: number) => ({ tag, lat, lon: 77.6 });

const changes = [
  ['add', [POST], () => saveLocation(place('Gym', 13)), [old, 'Gym 13']],
  ['rename', [DELETE, POST], () => updateLocation(RUN, place('Park', 12.9763)), ['Park 12.9763']],
  ['move', [DELETE, POST], () => updateLocation(RUN, place(RUN, 13)), [`${RUN} 13`]],
  ['delete', [DELETE], () => deleteLocation(RUN), []],
] as const;

describe.each(changes)('%s', (_, calls, change, wanted) => {
  const cases = calls.flatMap(call =>
    ['noNetwork', 'timeOut', 'serverError', 'garbled'].map(fault => [call, fault] as const),
  );

  test.each(cases)('loses no place when %s fails by %s, and works at the next press', async (call, fault) => {
    await signedInRider();
    await settled(refetchSavedLocations());
    turn('failNext', call, fault);
    const hasWorked = await settled(
      change().then(
        () => true,
        () => false,
      ),
    );
    await pass(5000);
    // The planted fault must be used up, else the case would pass without any failure.
    expect(callFaults.next(call)).toBeUndefined();

    const [before, after] = [[...others, old].sort(), [...others, ...wanted].sort()];
    // A failed rename may leave "Morning run 12.9763" or "Park 12.9763" beside home and work, but
    // neither both nor none. A change that reports success must have happened.
    expect(hasWorked ? [after] : [before, after]).toContainEqual(lines(turn('savedPlaces')));
    if (!hasWorked) await settled(change());
    expect(lines(turn('savedPlaces'))).toEqual(after);
    expect(lines(selectSavedLocations(store.getState()))).toEqual(after);
  });
});

// "gym" is free beside "Gym" because names are compared exactly, while "HOME" clashes with "Home"
// because home and work match in any letter case.
test.each([
  ['Home', '', ['home'], 'tag-taken'],
  ['Work', '', ['Home'], undefined],
  ['Favourite', '  ', [], 'name-empty'],
  ['Favourite', 'x'.repeat(31), [], 'name-too-long'],
  ['Favourite', ' Gym ', ['Gym'], 'name-taken'],
  ['Favourite', 'gym', ['Gym'], undefined],
  ['Favourite', 'Work', ['Home'], undefined],
  ['Favourite', 'HOME', ['Home'], 'name-taken'],
  ['Favourite', 'Favourite', [], undefined],
  ['Favourite', 'Gym', ['Favourite'], undefined],
] as const)('a %s named "%s" beside %j: %s', (kind, name, taken, issue) => {
  expect(getFavouriteTagIssue(kind, name, taken)).toBe(issue);
});

// The emoji takes two code units, so the name has 31. The cut at 30 leaves half of it, which is
// dropped too.
test('a name is never cut within an emoji', () => {
  expect(sanitizeFavouriteTagName(`${'x'.repeat(29)}😀`)).toBe('x'.repeat(29));
});
