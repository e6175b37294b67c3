import { forgetFiles } from '../fake-files';
import { START } from '../fresh-app';

const FRAME_MS = 50;
const GONE_AFTER_MS = 300;

type Stored = [key: string, value: string | number | boolean][];

/** Loads the app's code anew, with the device and the time as they are. */
async function load(stored: Stored, now: number) {
  jest.resetModules();
  // The fakes of packages note what they are called with, and animations what they
  // move: both would hold the last run.
  jest.clearAllMocks();
  Reflect.deleteProperty(globalThis, '__mapperRegistry');
  jest.useFakeTimers({ now });
  globalThis.requestAnimationFrame = draw => Number(setTimeout(() => draw(performance.now()), FRAME_MS));
  // The app reads the device as soon as its code runs.
  const { keyValueStore } = await import('@/platform/storage/key-value-store');
  for (const [key, value] of stored) keyValueStore.set(key, value);
  const { Image, Linking } = await import('react-native');
  jest.mocked(Linking.openURL).mockResolvedValue(undefined);
  jest.spyOn(Image, 'prefetch').mockResolvedValue(true);
  return {
    keyValueStore,
    ...(await import('@testing-library/react-native/pure')),
    ...(await import('@/app/http/base-url')),
    ...(await import('@/app/routes/navigation-ref')),
    ...(await import('@/devtools/install-mock-backend')),
    ...(await import('@/devtools/promises')),
    ...(await import('../fake-app-state')),
    ...(await import('../fresh-app')),
    ...(await import('../render')),
    ...(await import('../rider')),
    ...(await import('../time')),
    ...(await import('../ways/find-under-way')),
    ...(await import('./targets')),
  };
}

/** The app from a start to its end. */
export type AppRun = Awaited<ReturnType<typeof load>>;

/** The app as just installed, not started yet. */
export async function freshRun(): Promise<AppRun> {
  // Else the testing library adds its hooks when it loads, which Jest refuses inside a test.
  process.env.RNTL_SKIP_AUTO_CLEANUP = 'true';
  globalThis.keepPackages();
  forgetFiles();
  const run = await load([], START.getTime());
  run.freshApp();
  return run;
}

/** Ends the app as the system does it, in the background. */
export async function endRun(run: AppRun) {
  run.putAway();
  await run.pass(0);
  await run.cleanupAsync();
  await run.pass(GONE_AFTER_MS);
}

const storedBy = ({ keyValueStore: device }: AppRun): Stored =>
  device
    .getAllKeys()
    .map(key => [key, device.getString(key) ?? device.getNumber(key) ?? device.getBoolean(key) ?? '']);

/**
 * A new phone on which the rider has signed in has these alone: the sign-in, and what the
 * demo keeps in the world's place.
 */
const OF_NEW_PHONE = /^(REGISTRATION_TOKEN$|demo_|mock_)/i;

/** Ends the app and starts it again, on the same phone or a new one. */
export async function nextRun(
  before: AppRun,
  { isNewPhone = false, prepare = async () => {} } = {},
): Promise<AppRun> {
  await endRun(before);
  const stored = storedBy(before).filter(([key]) => !isNewPhone || OF_NEW_PHONE.test(key));
  const run = await load(stored, Date.now());
  run.setBaseUrl('https://backend.test');
  run.installMockBackend();
  await prepare();
  await run.renderApp();
  return run;
}
