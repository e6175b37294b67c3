/*
 * Checks how the encrypted store opens, starts anew and falls back to memory, with one fake file
 * in place of MMKV and a mocked keystore. Each call of start plays a start of the app: it opens
 * the store again, while the file and the key in the keystore stay. A token is stored before each
 * test, so there is something to find or lose.
 */
import * as SecureStore from 'expo-secure-store';
import { createMMKV, deleteMMKV } from 'react-native-mmkv';
import { openEncryptedStore } from './encrypted-store';
import { forgivingStore } from './forgiving-store';

jest.mock('react-native-mmkv', () => ({ createMMKV: jest.fn(), deleteMMKV: jest.fn() }));

/** The store's one file, which opens only with the key that it was made with. */
let file: { key?: string; values: Map<string, unknown> } | undefined;

jest.mocked(deleteMMKV).mockImplementation(() => {
  file = undefined;
  return true;
});
jest.mocked(createMMKV).mockImplementation(settings => {
  file ??= { key: settings?.encryptionKey, values: new Map() };
  // This throw is what reopen catches, after which beginAnew deletes the file and makes one with
  // another key.
  if (file.key !== settings?.encryptionKey) throw new Error('Damaged');
  const { values } = file;
  return { getString: (key: string) => values.get(key), set: values.set.bind(values) } as never;
});

const start = () => forgivingStore(openEncryptedStore());
const fail = () => {
  throw new Error('The keystore failed');
};

beforeEach(() => start().set('TOKEN', 'secret'));

test('the store is encrypted with a key from the keystore, and opens again with it', () => {
  // 24 bytes divide evenly by three, so the base64 text has no "=" at its end.
  expect(file?.key).toMatch(/^[\w+/]{32}$/);
  expect(SecureStore.setItem).toHaveBeenLastCalledWith(expect.any(String), file?.key);
  expect(start().getString('TOKEN')).toBe('secret');
});

test.each([
  ['the key is gone', () => null],
  ['the key can’t be read', fail],
  ['the key doesn’t fit', () => 'another key'],
])('when %s, an empty store with a new key takes over', (_, readKey) => {
  const oldKey = file?.key;
  const keystore = jest.mocked(SecureStore.getItem);
  const working = keystore.getMockImplementation();
  // With fail, readKey tries five times with four pauses of 50 ms, so this start takes about 200
  // ms.
  keystore.mockImplementation(readKey);
  const store = start();
  // Put back before the last start below, which has to read the new key.
  keystore.mockImplementation(working);
  expect(store.getString('TOKEN')).toBeUndefined();
  store.set('TOKEN', 'new');
  expect(file?.key).not.toBe(oldKey);
  expect(start().getString('TOKEN')).toBe('new');
});

test('a keystore that fails once costs nothing', () => {
  // Only the first read throws; the second, one pause later, gives the key, and the file is kept.
  jest.mocked(SecureStore.getItem).mockImplementationOnce(fail);
  expect(start().getString('TOKEN')).toBe('secret');
});

test('while the keystore is out the app runs from memory, and the next start finds all as it was', () => {
  const keystore = jest.mocked(SecureStore.getItem);
  const working = keystore.getMockImplementation();
  keystore.mockImplementation(fail);
  // setItem comes before deleteMMKV in beginAnew, so its failure leaves the old file untouched and
  // noStore takes over.
  jest.mocked(SecureStore.setItem).mockImplementationOnce(fail);
  const store = start();
  keystore.mockImplementation(working);
  store.set('TOKEN', 'new');
  // "new" comes from the first store's memory, "secret" from the file that the next start opens.
  expect([store.getString('TOKEN'), start().getString('TOKEN')]).toEqual(['new', 'secret']);
});
