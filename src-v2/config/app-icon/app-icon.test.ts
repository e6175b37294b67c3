/*
 * Tests the choice of the app icon from the pure rules up to the manager that switches it. The
 * first cases call `evaluateAppIcon` with a complete context. The later ones go through the real
 * manager and store with a fake launcher underneath, and they share its state and the stored pick,
 * so their order counts.
 */
import { type Launcher, phoneLauncher } from '@/platform/app-icon/phone-launcher';
import type { AppIconConfig } from '../remote-defaults/app-icons';
import { buildCustomerTags } from './customer-tags';
import {
  type AppIconContext,
  evaluateAppIcon,
  getPickerOptions,
  isAppLogoPickerVisible,
} from './evaluate-app-icon';
import {
  appIconManager,
  appIconStore,
  getBundledIcons,
  mergeDynamicAppLogoRule,
  reconcileAppIcon,
} from './launcher-icon';

// An empty object still counts as a launcher, so the module under test takes this one and not the
// page's. It has no `mayCloseApp`, so icons change at once and don't wait for the app to go to the
// background.
jest.mock('@/platform/app-icon/phone-launcher', () => ({ phoneLauncher: {} }));
/**
 * Changes the very object that the module already holds. What one test sets stays for the next
 * unless it is set again.
 */
const launcherIs = (launcher: Partial<Launcher>) => Object.assign(phoneLauncher ?? {}, launcher);

const rule = (icon: string, priority: number, conditions = {}) => ({
  id: icon,
  icon,
  priority,
  ...conditions,
});
/**
 * "diwali" has no conditions and serves as the fallback. "absent" has the highest priority but is
 * in no list of bundled icons, so it must be passed over each time.
 */
const config: AppIconConfig = {
  enabled: true,
  catalog: ['default', 'diwali', 'pongal'].map(key => ({ key, label: key, preview: key })),
  rules: [
    rule('diwali', 1),
    rule('pongal', 5, {
      cities: ['chennai'],
      startsAt: '2026-01-14T00:00:00Z',
      endsAt: '2026-01-18T00:00:00Z',
      customerTags: { rides: ['many'] },
    }),
    rule('absent', 9),
  ],
};
/**
 * Every condition of the "pongal" rule is met here, so each case below needs to change just one
 * thing to rule it out.
 */
const inSeason: AppIconContext = {
  config,
  now: Date.parse('2026-01-15T00:00:00Z'),
  customerTags: { rides: ['many'] },
  appName: 'velkaRombu',
  city: 'chennai',
  platform: 'android',
  appVersion: '1.0.0',
  bundledIcons: ['default', 'diwali', 'pongal'],
};

// The case at 18 January uses the exact `endsAt` of the rule: the end is exclusive, so "pongal" no
// longer applies at that instant.
test.each([
  ['the weightiest rule whose icon the host has', {}, 'pongal'],
  ['not outside its city', { city: 'pune' }, 'diwali'],
  ['not after its time', { now: Date.parse('2026-01-18T00:00:00Z') }, 'diwali'],
  ['not without its tag', { customerTags: {} }, 'diwali'],
  ["the rider's own pick before all rules", { userSelectedIcon: 'default' }, 'default'],
  ['no pick that the host lacks', { userSelectedIcon: 'gone' }, 'pongal'],
  ['the standard icon when nothing is left', { bundledIcons: ['default'] }, 'default'],
])('the icon is %s', (_, circumstances, icon) => {
  expect(evaluateAppIcon({ ...inSeason, ...circumstances })).toEqual({ icon });
});

test("an edition's icon is a rule of its own", () => {
  const noRules = { enabled: true };
  // `toBe` asks for the same object, not an equal one: with nothing to add, the config keeps its
  // identity, and effects that depend on it don't run again.
  for (const icon of [undefined, '', 'default']) expect(mergeDynamicAppLogoRule(noRules, icon)).toBe(noRules);
  expect(mergeDynamicAppLogoRule(noRules, 'diwali').rules).toEqual([
    { id: 'app-system-config-default-icon', icon: 'diwali', priority: 0 },
  ]);
});

test('without a host that can switch, the choice is kept and nothing else happens', async () => {
  // A single icon means that there is nothing to switch to, so the manager stops before it asks
  // for the current icon, which this launcher can't tell yet.
  launcherIs({ availableIcons: () => ['default'] });
  expect(getBundledIcons()).toEqual(['default']);
  expect(await appIconManager.applyUserChoice('diwali')).toBe(false);
  expect(appIconStore.getUserSelectedIcon()).toBe('diwali');
  expect(await reconcileAppIcon(inSeason)).toBeUndefined();
  expect(getPickerOptions(config, getBundledIcons())).toHaveLength(1);
  expect(isAppLogoPickerVisible(config, getBundledIcons())).toBe(false);
});

test('with one, the icon is switched only when it differs and the moment allows it', async () => {
  let current = 'default';
  const changeIcon = jest.fn(async (key: string) => {
    current = key;
  });
  const icons = ['default', 'diwali', 'pongal'];
  launcherIs({ availableIcons: () => icons, getCurrentIcon: async () => current, changeIcon });

  expect(await appIconManager.applyUserChoice('diwali')).toBe(true);
  expect(await appIconManager.applyUserChoice('diwali')).toBe(false);
  // The icon is already right, so the decision comes back without another call of `changeIcon`, as
  // the count below confirms.
  expect(await reconcileAppIcon(inSeason)).toEqual({ icon: 'diwali' });
  expect(changeIcon).toHaveBeenCalledTimes(1);

  // `reconcileAppIcon` puts its own time, platform and bundled icons in place of those in
  // `inSeason`. A stored pick goes before all rules, so the result doesn't hang on the date of the
  // test run.
  appIconStore.setUserSelectedIcon('pongal');
  expect(await reconcileAppIcon({ ...inSeason, isCriticalMoment: true })).toBeUndefined();
  expect(current).toBe('diwali');
  // The manager catches the refusal and gives undefined. Nothing is remembered of the failed
  // attempt, so the next call simply tries again and succeeds.
  changeIcon.mockRejectedValueOnce(new Error('refused'));
  expect(await reconcileAppIcon(inSeason)).toBeUndefined();
  expect(await reconcileAppIcon(inSeason)).toEqual({ icon: 'pongal' });
  expect(current).toBe('pongal');
});

test('tags come as lists, and those without a value together', () => {
  expect(buildCustomerTags({ a: 'x', b: ['y', 'z'], c: null, '': 'w' })).toEqual({
    a: ['x'],
    b: ['y', 'z'],
    Others: ['c'],
  });
  // The empty name is dropped before its value is looked at, so it doesn't reach "Others", and an
  // empty result becomes undefined.
  expect(buildCustomerTags({ '': null })).toBeUndefined();
});
