/*
 * Runs the voice service against hand-made clients: one whose connect never answers, ones that
 * already hold a call or an invite at the start, and one whose invite gets settled. The service
 * keeps its client, call and invite in module variables, so each test resets the modules first. It
 * then imports voice afresh along with the service, so that both see the same patched object.
 */
import type { CallInvite, VoiceCall, VoiceClient } from '@/platform/voice/voice-types';

const call = { getCallState: () => 'connected', onChange() {} } as unknown as VoiceCall;
const invite = { sid: 'CA1', onSettled() {} } as unknown as CallInvite;

test('a service that doesn’t answer ends the try, and the next one isn’t refused for it', async () => {
  jest.useFakeTimers();
  jest.resetModules();
  const { voice } = await import('@/platform/voice/voice');
  const { twilioVoiceService } = await import('./voice-service');
  const connect = jest.fn<Promise<VoiceCall>, Parameters<VoiceClient['connect']>>();
  const client = { listen() {}, current: async () => ({}), connect } as unknown as VoiceClient;
  Object.assign(voice, { isAvailable: () => true, createClient: async () => client });
  const params = { bapRideId: 'ride', CallerName: 'Driver' };

  // Never settles, so only the service's own deadline can end this try.
  connect.mockReturnValueOnce(new Promise(() => undefined));
  // The catch is attached at once, or the rejection would go unhandled while the timers advance.
  const outcome = twilioVoiceService.makeCall('token', params).catch(String);
  // Past the service's limit of 12 seconds.
  await jest.advanceTimersByTimeAsync(15_000);
  expect(await outcome).toMatch('no answer');
  // The fourth argument of connect is the signal that the deadline aborts.
  expect(connect.mock.lastCall?.[3].aborted).toBe(true);
  connect.mockResolvedValueOnce(call);
  // Goes through because a connect that failed never set the current call.
  await expect(twilioVoiceService.makeCall('token', params)).resolves.toBeUndefined();
  jest.useRealTimers();
});

test.each([
  ['rings', { invite }, { hasIncomingCall: true, callState: 'idle' }],
  ['runs', { call }, { hasIncomingCall: false, callState: 'connected' }],
])('a call that already %s when the app starts is taken over once', async (_, earlier, shown) => {
  jest.resetModules();
  const { voice } = await import('@/platform/voice/voice');
  const { store } = await import('@/app/store/store');
  const { twilioVoiceService } = await import('./voice-service');
  const client = { listen: jest.fn(), current: jest.fn(async () => earlier) };
  Object.assign(voice, {
    isAvailable: () => true,
    createClient: async () => client as unknown as VoiceClient,
  });

  // Both callers get the same starting promise, hence one listen and one current below.
  await Promise.all([twilioVoiceService.client(), twilioVoiceService.client()]);
  expect(store.getState().voiceCall).toMatchObject(shown);
  expect([client.listen.mock.calls.length, client.current.mock.calls.length]).toEqual([1, 1]);
});

test.each([
  ['refused in the phone’s own notice', 'refused', 0],
  ['given up', 'missed', 1],
] as const)('a call that was %s is told of only if it was missed', async (_, outcome, times) => {
  // Also forgets the last handled sid; the invites here share 'CA1', and a repeated sid is
  // ignored.
  jest.resetModules();
  const tellUntilSeen = jest.fn();
  // Has to precede the import of the service, since doMock affects only later imports.
  jest.doMock('@/design/toast/tell-until-seen', () => ({ tellUntilSeen }));
  const { voice } = await import('@/platform/voice/voice');
  const { twilioVoiceService } = await import('./voice-service');
  const onSettled = jest.fn<void, Parameters<CallInvite['onSettled']>>();
  const client = { listen() {}, current: async () => ({ invite: { ...invite, onSettled } }) };
  Object.assign(voice, { isAvailable: () => true, createClient: async () => client });
  await twilioVoiceService.client();
  // Plays the phone's part by calling the listener that the service left with the invite, which is
  // still pending.
  onSettled.mock.lastCall?.[0](outcome);
  expect(tellUntilSeen).toHaveBeenCalledTimes(times);
});
