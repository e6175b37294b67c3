/*
 * Checks how remote values combine with built-in ones, from the bare merge functions up to the
 * selectors that read the store. A test picks an edition and a city, writes JSON under a remote
 * key and reads the result back. Writing with setRemoteValue includes a check that can refuse the
 * value, while remoteConfig.setText skips it and so shows how the readers cope with odd text.
 * Remote values outlive a test, so each key written must be blanked again.
 */
import { appMonitor } from '@/app/log/app-monitor';
import { sessionActions } from '@/app/session/session-slice';
import { store } from '@/app/store/store';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { APP_CONFIG, CURRENCY_SYMBOL } from '../running-edition';
import {
  getAppLanguages,
  selectAppConfig,
  selectCityConfig,
  selectKaptureConfig,
  selectNewFeatureFlags,
  selectTabs,
} from '../selectors';
import { configManager } from './config-manager';
import { deepMerge, deepNestedMerge } from './deep-merge';
import { setRemoteValue } from './set-remote-value';

/**
 * Never emptied, so a key is blanked again after each later test too, which changes nothing.
 */
const changedKeys = new Set<string>();
/**
 * Notes the key before writing, so that it is cleaned up even if a later expectation fails.
 * Returns whether the value was accepted.
 */
const set = (key: string, value: unknown) => {
  changedKeys.add(key);
  return setRemoteValue(key, JSON.stringify(value));
};
const run = (appName: Parameters<typeof sessionActions.setAppName>[0], city: string) => {
  store.dispatch(sessionActions.setAppName(appName));
  store.dispatch(sessionActions.setOperatingCity(city));
};

// Tests that don't call run themselves rely on this edition and city.
beforeEach(() => run('velkaRombu', 'bangalore'));
afterEach(() => {
  for (const key of changedKeys) setRemoteValue(key, '');
});

describe('merging', () => {
  const base = { list: [1, 2, 3], inner: { a: 1, b: 2 }, number: 1 };

  // The rows mark the line between null and undefined: deepMerge writes null like any other value
  // but skips undefined.
  test.each([
    ['a list replaces the list', { list: [4] }, { ...base, list: [4] }],
    ['a record changes only what it names', { inner: { b: 3 } }, { ...base, inner: { a: 1, b: 3 } }],
    ['null counts', { inner: null }, { ...base, inner: null }],
    ['a record replaces a plain value', { number: { a: 1 } }, { ...base, number: { a: 1 } }],
    ['a missing field stays', { list: undefined }, base],
    ['nothing changes nothing', undefined, base],
  ])('%s', (_, overlay, expected) => {
    // All rows share one base, so a merge that wrote into it would spoil the rows after it.
    const before = JSON.stringify(base);
    expect(deepMerge(base, overlay)).toEqual(expected);
    // The null layer in the middle must be passed over: deepMerge returns its base when the
    // overlay is no record.
    expect(deepNestedMerge(base, null, overlay)).toEqual(expected);
    expect(JSON.stringify(base)).toBe(before);
  });
});

describe('the running edition', () => {
  test('city, edition and common records lie over each other', () => {
    const inMysore = configManager.getAppSystemConfig('velkaRombu', 'mysore');
    const inChennai = configManager.getAppSystemConfig('velkaRombu', 'chennai');
    const { promiseCardConfig } = inChennai.uiConfig;
    // Proves that the city layer of Chennai has an effect. The next expectation blanks this one
    // card on both sides, to show that nothing else differs between the two cities.
    expect(promiseCardConfig.pledgeConfig).not.toEqual(inMysore.uiConfig.promiseCardConfig.pledgeConfig);
    expect({ ...inChennai, uiConfig: { ...inChennai.uiConfig, promiseCardConfig: null } }).toEqual({
      ...inMysore,
      uiConfig: { ...inMysore.uiConfig, promiseCardConfig: null },
    });

    const { referralPayoutConfig } = configManager.getAppSystemConfig('rombuDuzar', 'kolkata').screenConfig;
    expect(referralPayoutConfig).toMatchObject({ enable: false, youGet: 50, theyGet: 0 });
  });

  test('switching it changes what code outside screens reads', () => {
    expect(CURRENCY_SYMBOL.value).toBe('₹');
    run('corvane', 'amsterdam');
    expect(CURRENCY_SYMBOL.value).toBe('€');
    // Compares identity: both readers must hand out the same object, not equal copies.
    expect(APP_CONFIG.value).toBe(selectAppConfig(store.getState()));
    expect(APP_CONFIG.value.uiConfig.rideConfirmedVariants.driverCard).toBe('modern');
    expect(APP_CONFIG.value.enabledCountryConfigs.enabledCountries).toContainEqual({
      code: 'NL',
      label: 'Netherlands',
      value: '+31',
      countryFlag: '🇳🇱',
    });
  });

  test('remote layers: what a built-in edition sets is changed by that edition, not by the global one', () => {
    // This layer lies directly over defaultAppConfigs and under the edition's built-in layers. One
    // of those sets useNewOffersUI, so the remote false loses; none sets passTabEnabled, so the
    // remote true wins.
    set('app_system_config', {
      default: { default: { uiConfig: { useNewOffersUI: false, passTabEnabled: true } } },
    });
    expect(APP_CONFIG.value.uiConfig).toMatchObject({ useNewOffersUI: true, passTabEnabled: true });

    // Replaces the whole text of the key. The global layer of the step before is gone, which is
    // why passTabEnabled is false again.
    set('app_system_config', {
      velkaRombu: { bangalore: { uiConfig: { useNewOffersUI: false } } },
    });
    expect(APP_CONFIG.value.uiConfig).toMatchObject({ useNewOffersUI: false, passTabEnabled: false });
  });
});

test('a remote record can blank a value, not a section that the app reads while it starts', () => {
  // Each of the three puts something else where a record belongs: null, a text and a list. The
  // section then comes from defaultAppConfigs.
  set('app_system_config', {
    velkaRombu: { default: { flowConfig: null, uiConfig: { homeScreenVariants: 'new' }, textConfig: [] } },
  });
  set('tab_screens_config', { bangalore: { tabs: null } });
  expect(selectTabs(store.getState())).toHaveLength(5);
  const { flowConfig, uiConfig, textConfig } = APP_CONFIG.value;
  expect(flowConfig.locationMemoryConfig.enabled).toEqual(expect.any(Boolean));
  expect([uiConfig.homeScreenVariants.searchBar, textConfig.appReadableName]).toEqual([
    expect.any(String),
    expect.any(String),
  ]);
});

test('a wrong value costs nothing but itself, also where nothing is built in', () => {
  // The first two fields are judged by the examples in the config manager, as they have no
  // built-in value: a text is neither a list of records nor a record, so the field is dropped. The
  // heights are filtered one by one, and only "40%" is a share or a positive number.
  set('app_system_config', {
    velkaRombu: {
      default: {
        uiConfig: {
          showHomeAdvertisement: { enabled: true, activeWindows: 'always' },
          safetyBanners: 'all',
        },
        flowConfig: { nearByBusConfig: { homeScreenSnapPoints: ['full', '40%'] } },
      },
    },
  });
  set('tab_screens_config', { bangalore: { tabs: ['TabOfTomorrow'] } });
  const { uiConfig, flowConfig } = APP_CONFIG.value;
  expect(uiConfig.showHomeAdvertisement).toMatchObject({ enabled: true });
  expect(uiConfig.showHomeAdvertisement).not.toHaveProperty('activeWindows');
  expect(uiConfig.safetyBanners).toBeUndefined();
  expect(flowConfig.nearByBusConfig.homeScreenSnapPoints).toEqual(['40%']);
  expect(selectTabs(store.getState())).toContain('ProfileTab');
});

// A lone record has the kind of the example list's first member, so withoutMisfits wraps it in a
// list. The text "always" in the test before has not, and is dropped.
test('an advertisement with one window in place of a list shows in that window', () => {
  const activeWindows = { start: '2026-12-01T00:00:00Z' };
  set('app_system_config', {
    velkaRombu: { default: { uiConfig: { showHomeAdvertisement: { enabled: true, activeWindows } } } },
  });
  expect(APP_CONFIG.value.uiConfig.showHomeAdvertisement?.activeWindows).toEqual([activeWindows]);
});

test('switches and numbers may be written as text, and null blanks a text', () => {
  // "True" is read without regard to case and "250" becomes a number. "no" and "far" can't be
  // converted, so the built-in values stay.
  const odd = {
    uiConfig: { showMapFallback: 'True', showPromoCardGreeting: 'no', supportCallNumber: null },
    flowConfig: { enable_ride_hailing: 'false', maxTipAmount: '250', shuttleStopPlotRadiusMeters: 'far' },
  };
  remoteConfig.setText('app_system_config', JSON.stringify({ velkaRombu: { bangalore: odd } }));
  // Read before the text is cleared, because the expectations below read APP_CONFIG again for the
  // built-in values. Those two comparisons need this edition to agree with defaultAppConfigs,
  // where the fallback comes from.
  const { uiConfig, flowConfig } = APP_CONFIG.value;
  remoteConfig.setText('app_system_config', '');
  expect(uiConfig).toMatchObject({
    showMapFallback: true,
    supportCallNumber: '',
    showPromoCardGreeting: APP_CONFIG.value.uiConfig.showPromoCardGreeting,
  });
  expect(flowConfig).toMatchObject({
    enable_ride_hailing: false,
    maxTipAmount: 250,
    shuttleStopPlotRadiusMeters: APP_CONFIG.value.flowConfig.shuttleStopPlotRadiusMeters,
  });
});

// The second list is what is read; without it the heights must come back unchanged. "320" becomes
// 320, while "full", 0 and null are left out. If nothing remains, the built-in 45% and 90% apply.
test.each<[unknown[], unknown[]?]>([
  [[320, 760]],
  [[320, '90%']],
  [
    ['320', '90%'],
    [320, '90%'],
  ],
  [['full', 0, '90%'], ['90%']],
  [[], ['45%', '90%']],
  [[null], ['45%', '90%']],
])(
  'the home sheet’s heights may be points or shares of the screen, but not missing: %j',
  (heights, read = heights) => {
    set('app_system_config', { velkaRombu: { default: { uiConfig: { homeScreenSnapPoints: heights } } } });
    expect(APP_CONFIG.value.uiConfig.homeScreenSnapPoints).toEqual(read);
  },
);

// The last record has rideRelated but not appRelated, so the gap must be filled from the built-in
// record at depth, not just at the top.
test.each([
  {},
  null,
  { kaptureUrl: {} },
  { kaptureUrl: { onClick: { actionData: { rideRelated: { url: 'a' } } } } },
])('a record of the support CRM that lacks fields is survived: %j', record => {
  remoteConfig.setText('kapture_config', JSON.stringify({ bangalore: record }));
  // Written past the set helper, so the key has to be noted by hand for the cleanup.
  changedKeys.add('kapture_config');
  expect(selectKaptureConfig(store.getState()).kaptureUrl.onClick.actionData.appRelated).toBeDefined();
});

describe('remote values', () => {
  // The counts are the sizes of the built-in tab sets. Atlantis is in no table and gets the tabs
  // of the default entry.
  test.each([
    ['bangalore', 5],
    ['shillong', 4],
    ['mumbai', 3],
    ['default', 3],
    ['atlantis', 3],
  ])('the tabs of %s', (city, count) => {
    run('velkaRombu', city);
    expect(selectTabs(store.getState())).toHaveLength(count);
  });

  test('a typed value counts at once, leaves other cities alone and can be taken back', () => {
    const builtIn = selectTabs(store.getState());
    const seen: number[] = [];
    // Records the tab count at each store notification. One entry, 1, means that the new value is
    // announced once and is already readable by then.
    const stop = store.subscribe(() => seen.push(selectTabs(store.getState()).length));
    set('tab_screens_config', { bangalore: { tabs: ['HomeTab'] }, atlantis: { tabs: ['LiveTab'] } });
    stop();
    expect(seen).toEqual([1]);
    run('velkaRombu', 'atlantis');
    expect(selectTabs(store.getState())).toEqual(['LiveTab']);
    run('velkaRombu', 'shillong');
    expect(selectTabs(store.getState())).toHaveLength(4);

    setRemoteValue('tab_screens_config', '');
    run('velkaRombu', 'bangalore');
    // With the remote text blank, the very same built-in object comes back, not a copy.
    expect(selectTabs(store.getState())).toBe(builtIn);
  });

  test('text that is not JSON or does not fit is refused and logged', () => {
    set('use_slider_or_pill', { bangalore: { sliderOnSearch: false } });
    // Neither refused value may disturb the one accepted before, so sliderOnSearch is still false
    // below.
    expect(setRemoteValue('use_slider_or_pill', '{')).toBe(false);
    expect(set('use_slider_or_pill', { bangalore: { sliderOnSearch: 'no' } })).toBe(false);
    expect(appMonitor.history().at(-1)?.text).toBe(
      'Remote value use_slider_or_pill: bangalore: sliderOnSearch: Expected true or false',
    );
    const read = () => selectCityConfig(store.getState(), 'use_slider_or_pill');
    expect(read()).toEqual({ sliderOnEstimates: false, sliderOnSearch: false });

    // Bypasses the check, so the broken text replaces the accepted value. Parsing fails when the
    // value is read, and the built-in record applies, with sliderOnSearch true.
    remoteConfig.setText('use_slider_or_pill', '{');
    expect(read()).toEqual({ sliderOnEstimates: false, sliderOnSearch: true });
    expect(appMonitor.history().at(-1)?.text).toContain(
      'safeJsonParse failed in cityConfig_use_slider_or_pill',
    );
  });

  test('what has not changed stays the same object, so no screen draws again for nothing', () => {
    // Gives each of the three selectors a remote value to work on. Otherwise they could pass by
    // returning built-in objects, without any merged answer being kept.
    set('new_feature_flags', { bangalore: { enableAddStop: false } });
    set('app_system_config', { velkaRombu: { default: { textConfig: { rideOtpText: 'PIN' } } } });
    set('allowed_languages', {
      bangalore: ['Hindi', 'Klingon'].map(name => ({ name, translatedName: name })),
    });
    const look = () =>
      [selectAppConfig, selectNewFeatureFlags, getAppLanguages].map(select => select(store.getState()));
    const before = look();
    // An unrelated key, whose change must not cause the three answers to be built anew.
    set('explore_section', { bangalore: [] });
    expect(look().map((value, i) => value === before[i])).toEqual([true, true, true]);
    // An unknown language is dropped, and English is added although the remote list lacks it.
    expect(getAppLanguages(store.getState()).map(({ name }) => name)).toEqual(['HINDI', 'ENGLISH']);
  });

  test("an edition's flags lie over those of the city", () => {
    // The result draws on three sources: version from the edition, enableAddStop from the city's
    // remote record and enableMultimodal from the built-in flags.
    set('new_feature_flags', { bangalore: { version: 'city', enableAddStop: false } });
    set('new_feature_flags_by_app', { velkaRombu: { version: 'edition' } });
    expect(selectNewFeatureFlags(store.getState())).toMatchObject({
      version: 'edition',
      enableAddStop: false,
      enableMultimodal: true,
    });
  });

  test('records for all cities: one kind replaces the built-in record, the other changes it', () => {
    set('nearby_drivers', { enabled: true });
    set('banner_popups_config', { parkingBannerConfig: { type: 'include', cities: ['pune'] } });
    // The remote record stands alone here. A plain built-in field that it lacks may be present as
    // undefined, which toEqual overlooks.
    expect(configManager.getNearbyDriversConfig()).toEqual({ enabled: true });
    // Here the list of cities is replaced, while the banner that the remote record doesn't name
    // keeps its built-in cities.
    expect(configManager.getBannerPopupsConfig()).toMatchObject({
      parkingBannerConfig: { cities: ['pune'] },
      driverDemandExtraBannerConfig: { cities: ['chennai', 'bangalore', 'kolkata'] },
    });
  });

  test('driver highlights come bare or wrapped, with one entry for the cities not listed', () => {
    const table = { default: { enabled: false }, pune: { enabled: true } };
    // Both forms must give the same answers; Delhi is not listed and takes the default entry.
    for (const value of [table, { driver_highlight_config: table }]) {
      remoteConfig.setText('driver_highlight_config', JSON.stringify(value));
      expect(configManager.getDriverHighlightConfig('pune')).toEqual({ enabled: true });
      expect(configManager.getDriverHighlightConfig('delhi')).toEqual({ enabled: false });
    }
    // Null is no list, so inShapeOf puts the built-in rules in its place, and there is one of
    // them.
    remoteConfig.setText('driver_highlight_config', JSON.stringify({ pune: { ratingRules: null } }));
    const { ratingRules } = configManager.getDriverHighlightConfig('pune');
    expect(ratingRules).toEqual([expect.anything()]);
    remoteConfig.setText('driver_highlight_config', '');
  });

  test('cancellation reasons show only where their rule admits the city', () => {
    expect(configManager.getFilteredDynamicCancellationReasons('pune')).toEqual([]);
    const reason = (code: string, type: string, cities: string[]) => ({
      code,
      icon: '',
      translationKey: code,
      visibility: { type, cities },
    });
    // Excluding nobody admits every city and including nobody admits none. A type that is neither
    // is not shown, even though its list names Pune.
    set('dynamic_cancellation_reasons', {
      reasons: [
        reason('all', 'exclude', []),
        reason('not pune', 'exclude', ['pune']),
        reason('pune', 'include', ['pune']),
        reason('none', 'include', []),
        reason('odd', 'sometimes', ['pune']),
      ],
    });
    const shown = configManager.getFilteredDynamicCancellationReasons('pune').map(({ code }) => code);
    expect(shown).toEqual(['all', 'pune']);

    // List entries are checked only for their kind, so reasons with missing fields reach the city
    // rule. Exclude without a list counts as excluding nobody; include without one, or no
    // visibility at all, hides the reason.
    const withoutCities = { code: 'all', icon: '', translationKey: 'all', visibility: { type: 'exclude' } };
    remoteConfig.setText(
      'dynamic_cancellation_reasons',
      JSON.stringify({ reasons: [{}, withoutCities, { code: 'odd', visibility: { type: 'include' } }] }),
    );
    expect(configManager.getFilteredDynamicCancellationReasons('pune')).toEqual([withoutCities]);
  });

  test('an entry that lacks its name leaves the others', () => {
    const english = { name: 'English', translatedName: 'English' };
    // The empty record is dropped, and English, being listed already, is not added a second time.
    remoteConfig.setText('allowed_languages', JSON.stringify({ bangalore: [{}, english] }));
    expect(getAppLanguages(store.getState())).toEqual([{ ...english, name: 'ENGLISH' }]);
    remoteConfig.setText('allowed_languages', '');
  });
});
