/*
 * Stores passes with different states and days, then checks which route the app would start in.
 */
import { setJsonItem } from '@/app/storage/storage';
import { APP_CONFIG } from '@/config/running-edition';
import { freshApp } from '@/testing/fresh-app';
import { startRoute } from './start-tab';

/**
 * Gives a bare date, which parses as midnight UTC. A pass for day 0 therefore still runs, as its
 * last day counts in full, while one for day -2 is over.
 */
const inDays = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString().slice(0, 10);

it.each([
  [true, { Expired: 3, Active: 0 }, true],
  [true, { Active: -2 }, false],
  [true, {}, false],
  [false, { Active: 3 }, false],
])(
  'starts at the passes only where the edition wants it and one runs, case %#',
  (isWanted, daysLeft, isThere) => {
    freshApp();
    const data = Object.entries(daysLeft).map(([status, days]) => ({ status, expiryDate: inDays(days) }));
    setJsonItem('PURCHASED_PASSES', { data, savedAt: Date.now() });
    const { uiConfig } = APP_CONFIG.value;
    const restore = jest.replaceProperty(uiConfig, 'defaultToPassTabForPassHolders', isWanted);
    expect(startRoute()).toBe(isThere ? 'passesTab_homeScreen' : 'homeTab_homeScreen');
    restore.restore();
  },
);
