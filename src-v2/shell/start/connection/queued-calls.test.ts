/*
 * Checks for each row of `queuedCalls` that a call saved by an earlier start goes out although
 * nothing has declared its endpoint yet. Fresh modules come first, then the saved call, the table
 * and the sync.
 */
import { queuedCalls } from './queued-calls';

jest.useFakeTimers();
jest.mock('@/platform/settings/build-settings', () => ({ buildSetting: () => 'https://backend.test' }));

test.each(Object.keys(queuedCalls))(
  '%s is sent after a restart, before its feature has loaded',
  async endpoint => {
    jest.resetModules();
    const { api } = await import('@/app/http/api');
    const { setJsonItem } = await import('@/app/storage/storage');
    const pending = await import('@/app/http/connection/pending-requests');
    // Even a refusal is an answer, so the call must leave the queue.
    const sent = jest.fn(async () => new Response('{}', { status: 400 }));
    (await import('@/app/http/exchange')).replaceExchange(sent);
    const mutationConfig = { bookingId: 'b-1', body: {} };
    // The `null` stands for a damaged entry, which mustn't hold up the call behind it.
    setJsonItem('PENDING_REQUESTS', [null, { id: 'before-restart', endpoint, mutationConfig }]);
    expect(api.endpoints).not.toHaveProperty(endpoint);

    pending.loadQueuedCallsWith(queuedCalls);
    await pending.syncPendingRequests();
    expect(sent).toHaveBeenCalledTimes(1);
    expect(pending.hasPendingRequests()).toBe(false);
  },
);
