/*
 * Checks which pills the saved places lead to, in what order, and what they say in each look.
 */
import { textOfFavourite } from './favourite-looks';
import { transformSavedList } from './favourite-rows';

/**
 * The position is the same throughout, since neither tested function reads it.
 */
const saved = (tag: string, locationName?: string) => ({ tag, lat: 1, lon: 1, locationName });

it.each([
  [[], ['ADD_HOME', 'ADD_WORK', 'ADD_FAV']],
  [
    ['gym', 'Work', 'home'],
    ['WORK', 'HOME', 'FAV', 'ADD_FAV'],
  ],
  [
    ['gym', 'home'],
    ['HOME', 'FAV', 'ADD_WORK', 'ADD_FAV'],
  ],
  [
    ['home', 'Home'],
    ['HOME', 'HOME', 'ADD_HOME', 'ADD_WORK'],
  ],
])('of the saved places %j the row shows %j', (tags, types) => {
  // In the last case two homes count as none saved, so ADD_HOME appears; ADD_FAV doesn't, as
  // neither home nor work is settled and the priority rows aren't empty.
  expect(transformSavedList(tags.map(tag => saved(tag))).map(row => row.savedLocType)).toEqual(types);
});

it('calls each place by the rider’s name for it, and says what can be added', () => {
  const rows = transformSavedList([saved('home', 'villa'), saved('gym')]);
  // Takes the one value that is returned, be it a text's key or a plain name. Work is missing
  // here, hence the true.
  const said = (look: 'classic' | 'multimodal' | 'ferrox') =>
    rows.map(row => Object.values(textOfFavourite(row, look, true))[0]);
  expect([said('classic'), said('multimodal'), said('ferrox')]).toEqual([
    ['Villa', 'Gym', 'AddWork', undefined],
    ['Villa', 'Gym', 'AddWork', 'AddFavourites'],
    ['Home', 'Gym', 'AddWork', 'AddFavourites'],
  ]);
});
