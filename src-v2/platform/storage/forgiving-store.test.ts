/*
 * Tests what forgivingStore pushes out, keeps in memory and saves later, over a device whose room
 * is counted in characters. smallStore returns the wrapped store, the device beneath it and the
 * keys reported as unsaved, so that a test can tell what the app reads from what was really saved.
 */
import { createMMKV } from 'react-native-mmkv';
import { forgivingStore } from './forgiving-store';

/** A store with room for so many characters. */
function smallStore(room: number) {
  const device = createMMKV({ id: `room-${room}` });
  // Leaves out the key being written, because its new value replaces the old one.
  const usedBeside = (key: string) =>
    device
      .getAllKeys()
      .reduce((sum, other) => sum + (other === key ? 0 : String(device.getString(other)).length), 0);
  const store = forgivingStore({
    ...device,
    set(key, value) {
      if (usedBeside(key) + String(value).length > room) throw new Error('QuotaExceededError');
      device.set(key, value);
    },
  });
  const unsaved: string[] = [];
  store.whenFull({ isCache: key => key.startsWith('cache'), onUnsaved: key => unsaved.push(key) });
  return { store, device, unsaved };
}

test('caches give way to a ticket, the largest first and no more than needed', () => {
  const { store, device, unsaved } = smallStore(10);
  store.set('token', 'tt');
  store.set('cache-small', 'ss');
  store.set('cache-large', 'llllll');
  // The device is full with 2 + 2 + 6 = 10 characters, and a cache pushes nothing out for itself.
  store.set('cache-late', 'no room');
  expect(device.getAllKeys()).toEqual(['token', 'cache-small', 'cache-large']);

  // Five more would make 15. Without the largest cache it is 4 + 5 = 9, so the small one stays.
  store.set('ticket', 'qr-qr');
  expect(device.getAllKeys()).toEqual(['token', 'cache-small', 'ticket']);
  // A cache that was pushed out can still be read from memory and isn't reported.
  expect(store.getString('cache-large')).toBe('llllll');
  expect(unsaved).toEqual(['cache-late']);
});

test('without any room values live in memory, are reported once and can be deleted', () => {
  const { store, unsaved } = smallStore(0);
  store.set('token', 'first');
  // The key is already held in memory, so onUnsaved isn't called again.
  store.set('token', 'second');
  store.set('count', 3);
  expect([store.getString('token'), store.getNumber('count')]).toEqual(['second', 3]);
  expect(store.getAllKeys()).toEqual(['token', 'count']);
  expect(unsaved).toEqual(['token', 'count']);
  store.remove('token');
  expect(store.contains('token')).toBe(false);
});

test('what found no room reaches the device once there is some again', () => {
  const { store, device } = smallStore(10);
  store.set('photo', '12345678');
  // 8 + 4 is more than 10 and there is no cache to drop, so the order waits in memory.
  store.set('order', 'paid');
  expect(device.contains('order')).toBe(false);
  store.remove('photo');
  // Removing alone saves nothing; this successful write does, and "home" and "paid" take 8 of 10.
  store.set('stage', 'home');
  expect(device.getString('order')).toBe('paid');
});
