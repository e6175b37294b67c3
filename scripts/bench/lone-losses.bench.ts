// Jest runs this for `npm run bench`: the whole app in faked time, of whose calls one always gets lost, as where a
// gateway refuses a single address. All others are answered, and it mustn't set them off.
import { writeFileSync } from 'node:fs';
import { fetch, type NetInfoState } from '@react-native-community/netinfo';
import { cleanupAsync } from '@testing-library/react-native/pure';
import { networkInfo } from '@/platform/network/network-info';
import { backend, noNetwork } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { pass } from '@/testing/time';

// Only a phone that is connected, in a build that has an address for it, probes how quick its connection is.
jest.mock('@/platform/settings/build-settings', () => ({
  buildSetting: (name: string) => (name === 'CONNECTIVITY_CHECK_URL' ? 'https://probe.test' : ''),
}));

const MINUTE = 60_000;
/** Of a call that got lost: fewer would mean that it has been given up. */
const FEWEST_TRIES = 4;

/** What home asks at its start, and in the ten minutes after the rider has come back to it. */
async function callsOfHome(lost?: string) {
  await startStory('home');
  if (lost) backend.answer(lost, noNetwork);
  await renderApp();
  await pass(MINUTE / 2);
  const atStart = backend.calls();
  putAway();
  await pass(MINUTE);
  backend.forgetSent();
  takeUp();
  for (let minute = 0; minute < 10; minute++) await pass(MINUTE);
  const onReturn = backend.calls();
  await cleanupAsync();
  return { atStart, onReturn };
}

test('the calls of home while one of them gets lost', async () => {
  jest.mocked(fetch).mockResolvedValue({ isConnected: true } as NetInfoState);
  await networkInfo.refresh();
  for (const level of ['info', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  const { atStart, onReturn } = await callsOfHome();
  const figures: Record<string, number> = {};
  for (const call of new Set([...atStart, ...onReturn])) {
    const calls = (await callsOfHome(call)).onReturn;
    const tries = calls.filter(other => other === call).length;
    if (onReturn.includes(call) && tries < FEWEST_TRIES)
      throw new Error(`${call} got lost and was made only ${tries} times`);
    figures[call] = calls.length;
  }
  writeFileSync(process.env.BENCH_FIGURES ?? '', JSON.stringify(figures));
});
