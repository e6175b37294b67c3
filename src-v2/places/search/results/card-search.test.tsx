/*
 * Checks that the rows of `CardSearch` follow a change of language that comes after they were
 * drawn.
 */
import { act } from '@testing-library/react-native/pure';
import { dispatch } from '@/app/store/store';
import { holdTexts } from '@/i18n/held-texts';
import { setCurrentLanguage } from '@/i18n/loading/glimra-slice';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { CardSearch } from './CardSearch';

beforeEach(freshApp);
afterEach(() => holdTexts('', {}));

test('home is named in the rider’s language, also when that comes after the list; other places as the rider calls them', async () => {
  // Both have the same title, so only the names in their tags can tell the headings apart.
  const places = ['Home', 'Gym'].map(
    name => ({ tag: { tag: 'FAVOURITES', name }, title: 'Jayanagar' }) as const,
  );
  renderInApp(
    places.map(place => <CardSearch key={place.tag.name} place={place} onPress={() => {}} />) as never,
  );
  expect(await rider.sees(/^Home$/)).toBe(true);
  // The texts are held before the language changes, so they are there when the rows are drawn
  // again.
  act(() => {
    holdTexts('DUTCH', { Home: 'Thuis' });
    dispatch(setCurrentLanguage('DUTCH'));
  });
  expect([await rider.sees(/^Thuis$/), await rider.sees(/^Gym$/)]).toEqual([true, true]);
});
