/*
 * Plays restarts, logouts and several open tabs against the real store, by loading its modules
 * anew over one shared key-value store. `restart` gives an app whose slices are added only when a
 * load function is called, and `stateAfterRestart` reads back through a further app what was
 * written. Apps made earlier stay alive beside later ones, which is how a test gets two or three
 * tabs. A tab learns of another's writes only through `hearOtherTab`, so the order of those calls
 * matters.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { createKeyedSlice } from './keyed-slice';

/** Starts the app anew on the same device. Its slices load when they are asked for. */
function restart() {
  // Without this, `require` would give back the store that is already loaded, with its slices and
  // state.
  jest.resetModules();
  // The new modules get the same key-value store that was imported above, so an app finds what an
  // earlier one wrote.
  jest.doMock('@/platform/storage/key-value-store', () => ({ keyValueStore }));
  const listeners: (() => void)[] = [];
  // The key is ignored, so `hearOtherTab` tells each slice that listens, whichever one has
  // changed.
  const onChangeInOtherTab = (_: string, listener: () => void) => listeners.push(listener);
  jest.doMock('@/platform/storage/other-tabs', () => ({ onChangeInOtherTab }));
  const hearOtherTab = () => listeners.forEach(listener => void listener());
  // Must come after the mocks: a module takes its imports when it first runs.
  const app: typeof import('./store') = require('./store');
  const { stopSaving }: typeof import('./saved-state') = require('./saved-state');
  const stateOf = (slice: string) => (app.store.getState() as unknown as Record<string, unknown>)[slice];

  function loadTrips() {
    const slice = createKeyedSlice({
      name: 'trips',
      blank: () => ({ stops: [] as string[], ticket: '' }),
      changes: {
        addStop: (trip, stop: string) => void trip.stops.push(stop),
        setTicket(trip, ticket: string) {
          trip.ticket = ticket;
        },
      },
    });
    return app.addSlice(slice, { saved: { version: 1, newest: 2 }, vital: ['ticket'] }).actions;
  }

  function loadLook() {
    const slice = createSlice({
      name: 'look',
      initialState: { theme: 'light', name: '', isOpen: false },
      reducers: {
        fill: () => ({ theme: 'dark', name: 'Asha', isOpen: true }),
        rename: (look, { payload: name }: PayloadAction<string>) => ({ ...look, name }),
      },
    });
    // Refuses even a saved 'light', which makes no difference, as the blank theme is 'light' too.
    const checks = { theme: (saved: unknown) => saved === 'dark' };
    return app.addSlice(slice, {
      saved: { version: 1, fields: ['theme', 'name'], checks },
      keptByLogout: ['theme'],
    }).actions;
  }

  function loadOrders() {
    const slice = createSlice({
      name: 'orders',
      initialState: { open: [] as string[] },
      reducers: { opened: ({ open }, { payload }: PayloadAction<string>) => void open.push(payload) },
    });
    // With `isSharedByTabs` a tab that hears of a change takes over the stored state. The other
    // slices here keep what they hold in memory.
    return app.addSlice(slice, { saved: { version: 1, isSharedByTabs: true } }).actions;
  }
  /** A slice that changes with each press, of which only `paying` is written at once. */
  function loadSearch() {
    const slice = createKeyedSlice({
      name: 'search',
      blank: () => ({ fares: [] as string[], paying: undefined as string | undefined }),
      changes: {
        addFare: (search, fare: string) => void search.fares.push(fare),
        pay(search, fare: string) {
          search.paying = fare;
        },
      },
    });
    return app.addSlice(slice, { saved: { version: 1, atOnce: ['paying'] } }).actions;
  }
  return { ...app, stopSaving, stateOf, loadTrips, loadLook, loadOrders, loadSearch, hearOtherTab };
}

function fillSlices() {
  const app = restart();
  const trips = app.loadTrips();
  // With `newest: 2` only 'a' and 'b' may be saved. A record made for the null id would count as
  // the newest and push 'a' out.
  for (const id of ['old', 'a', 'b', null]) app.dispatch(trips.addStop({ id, payload: `Stop ${id}` }));
  app.dispatch(trips.setTicket({ id: 'b', payload: 'QR' }));
  app.dispatch(app.loadLook().fill());
  return app;
}

function stateAfterRestart() {
  const app = restart();
  app.loadTrips();
  app.loadLook();
  return { trips: app.stateOf('trips'), look: app.stateOf('look') };
}

beforeEach(() => {
  // The storage outlives each restart, so a test would otherwise begin with what the one before it
  // saved.
  for (const key of keyValueStore.getAllKeys()) keyValueStore.remove(key);
});

test('the saved fields and the newest records outlive a restart', () => {
  fillSlices();
  expect(stateAfterRestart()).toEqual({
    trips: { a: { stops: ['Stop a'], ticket: '' }, b: { stops: ['Stop b'], ticket: 'QR' } },
    look: { theme: 'dark', name: 'Asha', isOpen: false },
  });
});

describe.each([
  ['purge', {}],
  ['dropScreenState', { a: { stops: [], ticket: '' }, b: { stops: [], ticket: 'QR' } }],
] as const)('%s leaves only what a slice names', (reset, trips) => {
  const look = { theme: 'dark', name: '', isOpen: false };

  test('of slices that are loaded', () => {
    const app = fillSlices();
    app.dispatch(app[reset]());
    // `isOpen` isn't among the saved fields, so a crash leaves it true, while logging out blanks
    // it.
    expect(app.stateOf('look')).toEqual({ ...look, isOpen: reset === 'dropScreenState' });
    expect(JSON.stringify(app.stateOf('trips'))).not.toContain('Stop');
    expect(stateAfterRestart()).toEqual({ trips, look });
  });

  test('of slices that have not been loaded since the restart', () => {
    fillSlices();
    // No slice is added to this app, so the action finds no reducer to run. The reset has to work
    // on the stored data alone.
    const app = restart();
    app.dispatch(app[reset]());
    expect(stateAfterRestart()).toEqual({ trips, look });
  });
});

test.each([
  ['{ not JSON', {}],
  ['null', {}],
  ['{"version":0,"state":{"a":{"stops":[]}}}', {}],
  ['{"version":1,"state":[1]}', {}],
  [
    '{"version":1,"state":{"a":null,"b":{"stops":["x",null],"ticket":7}}}',
    { b: { stops: ['x'], ticket: '' } },
  ],
])('what is unreadable, of another version or of the wrong kind is not read back: %s', (text, trips) => {
  keyValueStore.set('saved_state_trips', text);
  // Each field fails for its own reason: 'plaid' doesn't pass the check, null is no string, and
  // `isOpen` isn't a saved field even though its type is right.
  keyValueStore.set('saved_state_look', '{"version":1,"state":{"theme":"plaid","name":null,"isOpen":true}}');
  expect(stateAfterRestart()).toEqual({ trips, look: { theme: 'light', name: '', isOpen: false } });
});

test('a screen that tidies up after logging out brings no id of its ride back', () => {
  const app = restart();
  const trips = app.loadTrips();
  app.dispatch(trips.setTicket({ id: 'a', payload: 'QR' }));
  app.dispatch(app.purge());
  // Sets a blank value on a record that is gone. A record created for it would bring the id 'a'
  // back, both in the state and on the device.
  app.dispatch(trips.setTicket({ id: 'a', payload: '' }));
  expect([app.stateOf('trips'), stateAfterRestart().trips]).toEqual([{}, {}]);
});

test('a slice that is a list is an empty list after logging out', () => {
  const app = restart();
  const slice = createSlice({ name: 'seen', initialState: [] as string[], reducers: { see: () => ['a'] } });
  app.dispatch(app.addSlice(slice).actions.see());
  // The reset must give the blank list itself: spread like a record, it would become `{}`.
  app.dispatch(app.purge());
  expect(app.stateOf('seen')).toEqual([]);
});

test('a tab writes only what has changed in it over what another one has saved', () => {
  const open = () => {
    const tab = restart();
    return { ...tab, ...tab.loadTrips(), ...tab.loadLook() };
  };
  const first = open();
  const second = open();
  first.dispatch(first.fill());
  first.dispatch(first.addStop({ id: 'a', payload: 'Home' }));
  second.hearOtherTab();
  // This tab still has the theme 'light' in memory. Were it to write the whole slice, the saved
  // 'dark' would be lost.
  second.dispatch(second.rename('Ravi'));
  second.dispatch(second.addStop({ id: 'b', payload: 'Park' }));

  const third = open();
  first.hearOtherTab();
  first.dispatch(first.addStop({ id: 'a', payload: 'Work' }));
  third.hearOtherTab();
  // `third` knows only the stop 'Home', yet 'Work' has to survive its write. So changes are merged
  // by field within a record, not by whole records.
  third.dispatch(third.setTicket({ id: 'a', payload: 'QR' }));
  expect(stateAfterRestart()).toEqual({
    trips: { a: { stops: ['Home', 'Work'], ticket: 'QR' }, b: { stops: ['Park'], ticket: '' } },
    look: { theme: 'dark', name: 'Ravi', isOpen: false },
  });
});

test('of two tabs neither forgets what the other has saved', () => {
  const tabs = [restart(), restart()] as const;
  const [first, second] = tabs.map(tab => tab.loadOrders());
  if (!first || !second) throw new Error('There are two tabs');
  tabs[0].dispatch(first.opened('metro'));
  // `open` is a single field. Without hearing first, this tab would add 'bus' to an empty list and
  // write that over 'metro'.
  tabs[1].hearOtherTab();
  tabs[1].dispatch(second.opened('bus'));
  tabs[0].hearOtherTab();
  const both = { open: ['metro', 'bus'] };
  const reloaded = restart();
  reloaded.loadOrders();
  expect([...tabs, reloaded].map(tab => tab.stateOf('orders'))).toEqual([both, both, both]);
});

test('what a tab writes before it hears that another rider has signed in elsewhere goes again, and theirs stays', () => {
  const first = restart();
  const trips = first.loadTrips();
  first.loadLook();
  first.dispatch(trips.addStop({ id: 'a', payload: 'Home' }));
  const second = restart();
  const look = second.loadLook();
  second.persistor.purge();
  // `first` hasn't heard of the purge, so it still writes the former rider's trip to the emptied
  // storage.
  first.dispatch(trips.addStop({ id: 'a', payload: 'Work' }));
  second.dispatch(look.rename('Ravi'));
  // Takes 'Work' out of the storage again, but has to leave the name that `second` has written.
  first.stopSaving();
  expect(stateAfterRestart()).toEqual({ trips: {}, look: { theme: 'light', name: 'Ravi', isOpen: false } });
});

describe('what may wait', () => {
  // Reads the stored text itself, not the state. Gives undefined as long as nothing is saved.
  const written = () => JSON.parse(keyValueStore.getString('saved_state_search') ?? '{}').state?.a;
  let app: ReturnType<typeof restart>;
  let actions: ReturnType<typeof app.loadSearch>;
  beforeEach(() => {
    // Comes before `restart`, so that the new modules set their timers on the faked clock.
    jest.useFakeTimers();
    app = restart();
    actions = app.loadSearch();
  });
  afterEach(() => jest.useRealTimers());
  const find = (...fares: string[]) => {
    for (const payload of fares) app.dispatch(actions.addFare({ id: 'a', payload }));
  };

  test('is written once for a burst of changes', () => {
    // The app writes through this same object, so the spy sees its calls.
    const write = jest.spyOn(keyValueStore, 'set');
    find('auto', 'cab', 'bike');
    expect(write).not.toHaveBeenCalled();
    jest.advanceTimersByTime(5000);
    expect(write).toHaveBeenCalledTimes(1);
    expect(written().fares).toEqual(['auto', 'cab', 'bike']);
    write.mockRestore();
  });

  test('is written at once with what guards a payment', () => {
    find('auto');
    // `paying` is named in `atOnce`, so it is written without the clock moving on, and the waiting
    // fare goes with it.
    app.dispatch(actions.pay({ id: 'a', payload: 'auto' }));
    expect(written()).toEqual({ fares: ['auto'], paying: 'auto' });
  });

  test('goes along with what is written at once in another slice', () => {
    const orders = app.loadOrders();
    find('auto');
    // `orders` names no `atOnce` fields, so its change is written immediately.
    app.dispatch(orders.opened('metro'));
    expect(written().fares).toEqual(['auto']);
  });

  test('is written as soon as the app is left, and from then on too', () => {
    // Gives the module of the app under test, as the registry hasn't been reset since `restart`.
    const { letWritesWait } = require('./saved-state') as typeof import('./saved-state');
    find('auto');
    letWritesWait(false);
    expect(written().fares).toEqual(['auto']);
    find('cab');
    expect(written().fares).toEqual(['auto', 'cab']);
  });

  test('doesn’t come back after logging out', () => {
    find('auto');
    app.dispatch(app.purge());
    // Runs past the wait, to show that the write pending at logout has been dropped rather than
    // delayed.
    jest.advanceTimersByTime(5000);
    expect(written()).toBeUndefined();
  });
});
