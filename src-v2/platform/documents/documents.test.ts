/*
 * Checks, against a fake file system, that a kept PDF goes to the phone's reader by its content
 * address, and to the share dialog by its file address when the reader refuses or a copy is saved.
 */
import { startActivityAsync } from 'expo-intent-launcher';
import { shareAsync } from 'expo-sharing';
import { documents } from './documents';

jest.mock('expo-file-system', () => require('@/testing/fake-files').expoFiles);

const opened = jest.mocked(startActivityAsync);
const shared = jest.mocked(shareAsync);

test('a kept document opens in the phone’s reader, and is handed on where there is none or the rider saves a copy', async () => {
  const pdf = await documents.cache(new TextEncoder().encode('%PDF-1.4'), 'a');
  await documents.keep(pdf, 'policy');
  await documents.open?.('policy');
  const address = 'content:///documents/downloads/policy.pdf';
  const action = ['android.intent.action.VIEW', { data: address, type: 'application/pdf', flags: 1 }];
  expect([opened.mock.calls, shared.mock.calls]).toEqual([[action], []]);

  opened.mockRejectedValueOnce(new Error('No app can show it'));
  await documents.open?.('policy');
  await documents.saveCopy(pdf, 'invoice');
  expect(shared.mock.calls.map(([file]) => file)).toEqual([
    'file:///documents/downloads/policy.pdf',
    'file:///documents/downloads/invoice.pdf',
  ]);
  // The first `open` succeeded and the second was refused; `saveCopy` goes straight to sharing and
  // adds no third call.
  expect(opened).toHaveBeenCalledTimes(2);
});
