/*
 * Checks the services of home, from the layout of the grid up to the cards and the sheet that
 * shows all of them. The layout is tested as a pure function, while the card tests render inside
 * the app and read the outcome from the shared store or the screen. That store outlives a single
 * render, so the tests that need a rider call signedInRider first.
 */
import { screen } from '@testing-library/react-native';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { defaultEnabledServicesV3 } from '@/config/remote-defaults/screens/services';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { arrangeServices } from './arrange-services';
import { ServiceOptionCard } from './ServiceOptionCard';
import { ServiceOptionList } from './ServiceOptionList';
import { selectServices, selectTransitServices } from './service-option-list';
import { serviceNames } from './service-texts';

// Each case holds the number of services, the lengths of their rows and whether there are more.
// Seven is the first count over the limit of six: only five are shown, as 3 and 2, which leaves
// the sixth place free for the way to all services.
it.each([
  [0, [], false],
  [2, [2], false],
  [3, [3], false],
  [4, [2, 2], false],
  [5, [3, 2], false],
  [6, [3, 3], false],
  [7, [3, 2], true],
])('%i services stand in rows of %j, with a way to more: %s', (count, rows, hasMore) => {
  const arranged = arrangeServices(Array.from({ length: count }, (_, index) => index));
  expect([arranged.rows.map(row => row.length), arranged.hasMore]).toEqual([rows, hasMore]);
});

const card = { label: 'Ambulance', imgSrc: '', serviceTag: 'AMBULANCE_SERVICE', testID: 'card' };
const search = { actionName: 'navigateToStage', actionData: 'Search' };

describe('a service’s card', () => {
  beforeEach(signedInRider);

  it('runs its action under the service’s name, which here looks for an ambulance', async () => {
    renderInApp(<ServiceOptionCard {...card} onClick={search} />);
    await rider.press('card');
    expect(store.getState().session).toMatchObject({
      bottomSheetStage: 'Search',
      fareProductType: 'AMBULANCE',
    });
  });

  it('runs only the press of its own where it has one', async () => {
    const onPressOverride = jest.fn();
    renderInApp(<ServiceOptionCard {...card} onClick={search} onPressOverride={onPressOverride} />);
    await rider.press('card');
    // The stage 'Home' proves that the action was skipped, since the same action sets it to
    // 'Search' in the test above.
    expect([onPressOverride.mock.calls.length, store.getState().session.bottomSheetStage]).toEqual([
      1,
      'Home',
    ]);
  });

  // Without a tagConfig this card says 'New'. A tag with an empty text still counts as a tag, so
  // neither word may appear.
  it.each([
    [undefined, 'New'],
    [{ type: 'text', text: 'free' } as const, 'FREE'],
    [{ type: 'text', text: '' } as const, undefined],
  ])('for public transport with the tag %j says %s', (tagConfig, word) => {
    renderInApp(
      <ServiceOptionCard {...card} label="Transit" serviceTag="VELKATRANSIT" tagConfig={tagConfig} />,
    );
    const words = ['New', 'FREE'].filter(text => screen.queryByText(text, { includeHiddenElements: true }));
    expect(words).toEqual(word ? [word] : []);
  });
});

it('each service of the released cities has its name in the rider’s language', () => {
  const labels = Object.values(defaultEnabledServicesV3).flatMap(city => city?.services ?? []);
  // Collects the labels that have no entry in serviceNames, so that a failure names them.
  expect(labels.flatMap(({ label }) => (serviceNames[label] ? [] : label))).toEqual([]);
});

it('all services stand in a sheet, which a press closes', async () => {
  await signedInRider();
  renderInApp(<ServiceOptionList showTitle={false} />);
  await rider.press('home_services_view_all');
  expect(await rider.sees('all_services', 1000)).toBe(true);
  // The spy goes in once the sheet has been seen, because the ref's current value is read right
  // here, and before the press that should dismiss the sheet.
  const dismissed = jest.spyOn(refsContext.viewAllServicesRef.current as never, 'dismiss');
  await rider.press('home_service_ambulance_service');
  expect(dismissed).toHaveBeenCalled();
});

it.each([
  ['rombuDuzar', true],
  ['velkaRombu', false],
] as const)('in %s a tile leads to the shuttles: %s', async (appName, isOffered) => {
  await signedInRider();
  dispatch(sessionActions.setAppName(appName));
  for (const city of ['kolkata', 'bangalore'] as const) {
    dispatch(sessionActions.setOperatingCity(city));
    // Both selectors are checked, as each reads a different configuration key but shares the same
    // filter.
    for (const services of [selectServices(store.getState()), selectTransitServices(store.getState())])
      expect(services.some(({ serviceTag }) => serviceTag === 'SHUTTLE')).toBe(isOffered);
  }
});
