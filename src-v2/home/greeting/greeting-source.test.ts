/*
 * Checks the choice of greeting as a table of offers state, city address, cached copy and wait
 * flag, with the expected result last.
 */
import { type OffersState, resolveGreetingSource } from './greeting-source';

const city = 'https://assets.example/city.json';
const offer = 'https://assets.example/offer.json';
const noCopy = { sourceUrl: null, localPath: null };
const copy = { sourceUrl: city, localPath: 'file:///greeting.json' };

// An expected undefined means that the wait goes on, {} that the app's own greeting plays, and
// toEqual tells the two apart. In the row with old.json the copy belongs to another address, so
// the city's file on the server is chosen.
it.each<[OffersState, string | undefined, typeof noCopy | typeof copy, boolean, object | undefined]>([
  [{ state: 'pending' }, city, copy, false, undefined],
  [{ state: 'pending' }, city, copy, true, { uri: copy.localPath }],
  [{ state: 'settled', greetingLottieUrl: offer }, city, copy, false, { uri: offer }],
  [{ state: 'settled', greetingLottieUrl: 'a-name' }, city, noCopy, false, { uri: city }],
  [{ state: 'failed' }, city, noCopy, false, { uri: city }],
  [{ state: 'off' }, city, { ...copy, sourceUrl: 'https://assets.example/old.json' }, false, { uri: city }],
  [{ state: 'off' }, undefined, copy, false, {}],
  [{ state: 'off' }, '', noCopy, true, {}],
])('offers %j, city %s, copy %j, wait over: %s', (offers, cityUrl, cache, isWaitOver, chosen) => {
  expect(resolveGreetingSource(offers, cityUrl, cache, isWaitOver)).toEqual(chosen);
});
