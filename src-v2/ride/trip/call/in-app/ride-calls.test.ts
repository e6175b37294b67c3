/*
 * Checks that callDriver gives up when the clock leaps while it waits for its token, although the
 * same wait without a leap goes through.
 */
import { backend } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { callTexts } from '../call-texts';
import { callDriver } from './ride-calls';
import { twilioVoiceService } from './voice-service';

test('a driver isn’t called hours later, when a phone is taken up that was locked before the call was set up', async () => {
  freshApp();
  const makeCall = jest.spyOn(twilioVoiceService, 'makeCall').mockResolvedValue();
  backend.delay('*', 1000);
  expect(await settled(callDriver('ride'))).toBeUndefined();
  const call = callDriver('ride');
  await pass(500);
  jest.setSystemTime(Date.now() + 9 * 60 * 60_000);
  expect(await settled(call)).toBe(callTexts.FailedToFetchAccessToken);
  // The one call is the first; the second returned before it reached makeCall.
  expect(makeCall).toHaveBeenCalledTimes(1);
});
