import type { WithSlice } from '@reduxjs/toolkit';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { createKeyedSlice } from './keyed-slice';
import { savedRecords } from './saved-state';
import { addSlice, dispatch, persistor, purge, store } from './store';

interface Trip {
  stops: string[];
}

const tripSlice = createKeyedSlice({
  name: 'trips',
  blank: (): Trip => ({ stops: [] }),
  initialState: () => savedRecords<Trip>('trips', 1),
  changes: {
    addStop(trip, stop: string) {
      trip.stops.push(stop);
    },
  },
  extraReducers: builder => builder.addCase(purge, () => ({})),
});

declare module './store' {
  interface AppState extends WithSlice<typeof tripSlice> {}
}

const addStop = (id: string | null, payload: string) => dispatch(tripSlice.actions.addStop({ id, payload }));
const saved = () => keyValueStore.getString('saved_state_trips') ?? '';

test('a slice added later keeps a record for each id, saves it, and forgets it with the purge', () => {
  addSlice(tripSlice);
  addStop('a', 'MG Road');
  addStop('a', 'Majestic');
  addStop('b', 'Whitefield');
  addStop(null, 'nowhere');
  expect(store.getState().trips).toEqual({
    a: { stops: ['MG Road', 'Majestic'] },
    b: { stops: ['Whitefield'] },
  });
  expect(saved()).toContain('Majestic');

  persistor.purge();
  expect(store.getState().trips).toEqual({});
  expect(saved()).not.toContain('Majestic');
});

test.each([
  ['{ not JSON', {}],
  [JSON.stringify({ version: 0, state: { old: { stops: [] } } }), {}],
  [JSON.stringify({ version: 1, state: { known: { stops: ['x'] } } }), { known: { stops: ['x'] } }],
])('what was saved is read back only when it is readable and of this version: %s', (text, restored) => {
  keyValueStore.set('saved_state_other', text);
  expect(savedRecords('other', 1)).toEqual(restored);
});
