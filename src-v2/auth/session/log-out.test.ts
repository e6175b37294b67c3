import { getStringItem, setStringItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { push } from '@/platform/push/push';
import { phonePushes } from '@/testing/fake-notifications';
import { signedInRider } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import { loggingOutUser } from './log-out';

test('the next rider finds neither messages nor a tap, nor the place of the one who has logged out', async () => {
  await signedInRider();
  await settled(push.show({ title: 'Your driver: I am at the gate', data: { bookingId: 'b-1' } }));
  expect(phonePushes.shown).toHaveLength(1);
  phonePushes.launchingTap = { bookingId: 'b-1' };
  setStringItem('LAST_KNOWN_LAT', '12.97');
  loggingOutUser(dispatch);
  await settled(Promise.resolve());
  expect(phonePushes).toMatchObject({ shown: [], launchingTap: undefined });
  expect(getStringItem('LAST_KNOWN_LAT')).toBeUndefined();
});
