/*
 * Runs the push worker's script in a context of its own with made-up globals, sends it one push,
 * and reads what it hands to `showNotification`. The pages that `matchAll` gives decide which key
 * is expected.
 */
import { readFileSync } from 'node:fs';
import { runInNewContext } from 'node:vm';

test.each([
  ['shown_at', 'no page has heard it', []],
  ['received_at', 'a hidden page has', [{ postMessage() {}, visibilityState: 'hidden' }]],
])('a notification says by `%s` when it came, where %s', async (time, _, pages) => {
  const listeners: Record<string, (event: object) => void> = {};
  const showNotification = jest.fn();
  runInNewContext(readFileSync('public/worker/push.js', 'utf8'), {
    self: {
      addEventListener: (name: string, listener: () => void) =>
        Object.assign(listeners, { [name]: listener }),
      clients: { matchAll: async () => pages },
      registration: { showNotification },
    },
    caches: { match: async () => undefined },
  });
  let taken: Promise<unknown> | undefined;
  const data = { notification_json: '{"title":"Nila calls for help"}' };
  // Keeps the worker's promise, so that the test can wait for it.
  listeners.push?.({ data: { json: () => ({ data }) }, waitUntil: (one: Promise<unknown>) => (taken = one) });
  await taken;
  // Thirteen digits are milliseconds since 1970, as text.
  const times = { [time]: expect.stringMatching(/^\d{13}$/) };
  expect(showNotification.mock.calls[0]?.[1].data).toEqual({ ...data, ...times });
});
