/*
 * Presses each button that the panel's pages list while the network is broken, and expects none of
 * them to throw or reject.
 */
import { signedInRider, turn } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import type { DevControls } from './dev-controls';

test('whatever the panel lets happen may happen while the phone is offline', async () => {
  await signedInRider();
  const buttons = (turn('pages') as ReturnType<DevControls['pages']>)
    .flatMap(({ sections }) => Object.values(sections).flat())
    .filter(control => control.kind === 'button');
  const failed: unknown[] = [];
  for (const { label, press } of buttons) {
    // Each button gets a newly signed-in rider, so that one press can't spoil the next.
    await signedInRider();
    turn('setSwitch', 'network', 'broken');
    // Pressing inside `then` turns a plain throw into a rejection too, so `catch` sees both. The
    // chain isn't awaited, since the press may need the time that passes below.
    void Promise.resolve()
      .then(press)
      .catch(error => failed.push([label, error]));
    await pass(5000);
  }
  expect(failed).toEqual([]);
});
