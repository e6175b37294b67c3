import { setJsonItem } from '@/app/storage/storage';
import { APP_CONFIG } from '@/config/running-edition';
import { freshApp } from '@/testing/fresh-app';
import { startRoute } from './start-tab';

const inDays = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString().slice(0, 10);

it.each([
  [
    true,
    [
      { status: 'Expired', expiryDate: inDays(3) },
      { status: 'Active', expiryDate: inDays(0) },
    ],
    true,
  ],
  [true, [{ status: 'Active', expiryDate: inDays(-2) }], false],
  [true, [], false],
  [false, [{ status: 'Active', expiryDate: inDays(3) }], false],
])(
  'starts at the passes only where the edition wants it and one runs, case %#',
  (isWanted, data, isThere) => {
    freshApp();
    setJsonItem('PURCHASED_PASSES', { data, savedAt: Date.now() });
    const { uiConfig } = APP_CONFIG.value;
    const restore = jest.replaceProperty(uiConfig, 'defaultToPassTabForPassHolders', isWanted);
    expect(startRoute()).toBe(isThere ? 'passesTab_homeScreen' : 'homeTab_homeScreen');
    restore.restore();
  },
);
