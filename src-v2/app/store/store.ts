import {
  type Action,
  configureStore,
  createAction,
  createDynamicMiddleware,
  type Middleware,
  type PayloadActionCreator,
  type Reducer,
  type ThunkDispatch,
  type UnknownAction,
} from '@reduxjs/toolkit';
import { beforeReducers, onAction } from './device-writes';
import {
  onCopyFromOtherTab,
  resetSavedState,
  restoreSlice,
  type Saving,
  saveChanges,
  writeWaiting,
} from './saved-state';
import { type Keeping, keptPart, type Reset, type Values } from './slice-keeping';

/**
 * What the state holds. The store knows no slice: each adds itself with `addSlice` and its type here:
 *
 *     declare module '@/app/store/store' {
 *       interface AppState extends WithSlice<typeof sessionSlice> {}
 *     }
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the slices
export interface AppState {}

const reducers = new Map<string, Reducer<Values, Action>>();
const added = createAction<string>('store/added');

/**
 * Hands each slice its part. A new slice comes alone: with `combineReducers` all others would run three times
 * for each of the dozens that the first screen waits for.
 */
function rootReducer(state: AppState | undefined, action: UnknownAction): AppState {
  const before: Values = { ...state };
  const after = { ...before };
  for (const name of added.match(action) ? [action.payload] : reducers.keys())
    after[name] = reducers.get(name)?.(before[name] as Values, action);
  const hasChanged = Object.keys(after).some(name => after[name] !== before[name]);
  return state && !hasChanged ? state : (after as unknown as AppState);
}

/** What holds for the state as a whole, whatever an action has done. Gives the state as it is to be. */
type Rule = (before: AppState | undefined, after: AppState, action: UnknownAction) => AppState;
const rules: Rule[] = [];
export const addRule = (rule: Rule) => void rules.push(rule);

export const appReducer: Reducer<AppState, UnknownAction> = (before, action) =>
  rules.reduce((after, rule) => rule(before, after, action), rootReducer(before, action));

const featureMiddleware = createDynamicMiddleware();

export const store = configureStore({
  reducer: appReducer,
  middleware: getDefault =>
    getDefault({ serializableCheck: false, immutableCheck: false }).concat(
      beforeReducers,
      featureMiddleware.middleware as Middleware,
    ),
});

export type AppDispatch = ThunkDispatch<AppState, undefined, Action>;
export const dispatch = store.dispatch as AppDispatch;

/** Resets every slice when the rider logs out. A slice keeps only what it names as `keptByLogout`. */
export const purge: PayloadActionCreator = createAction<void>('store/purge');

/**
 * Resets the saved slices when a screen keeps crashing on them. A slice keeps
 * what it names as `vital` as well.
 */
export const dropScreenState = createAction('store/dropScreenState');

interface AnySlice {
  reducerPath: string;
  // biome-ignore lint/suspicious/noExplicitAny: slices hold states of every type
  reducer: Reducer<any, any>;
  /** Only a keyed slice has it. */
  blank?: () => object;
}

type FieldsOf<S extends AnySlice> = S extends { blank: () => infer R } ? R : ReturnType<S['reducer']>;

interface SliceOptions<Fields> extends Omit<Keeping<keyof Fields & string>, 'isKeyed'> {
  saved?: Saving<Fields>;
}

/** Adds a slice to the running store. Its state is there as soon as the slice's module has loaded. */
export function addSlice<S extends AnySlice>(slice: S, options: SliceOptions<FieldsOf<S>> = {}): S {
  const { reducerPath: name, reducer } = slice;
  const { saved, ...kept } = options as SliceOptions<Values>;
  const blankState: Values = reducer(undefined, added(name));
  const blankRecord = slice.blank as (() => Values) | undefined;
  const keeping = { ...kept, isKeyed: blankRecord !== undefined };
  const restored = () =>
    saved ? restoreSlice({ name, blankState, blankRecord }, saved, keeping) : blankState;
  const firstState = restored();
  const heard = createAction<Values>(`store/heard/${name}`);

  function resetFor(reset: Reset, state: Values): Values {
    const part = keptPart(state, keeping, reset);
    if (part === state) return state;
    // A list has no fields that could be kept.
    if (Array.isArray(blankState)) return blankState;
    // A crash on saved state is no reason to forget what this run has found out, such as where the rider is.
    const unsaved = Object.entries(state).filter(
      ([field]) => reset === 'crash' && saved?.fields?.includes(field) === false,
    );
    if (!blankRecord) return { ...blankState, ...Object.fromEntries(unsaved), ...part };
    return Object.fromEntries(
      Object.entries(part).map(([id, record]) => [id, { ...blankRecord(), ...(record as Values) }]),
    );
  }

  reducers.set(name, (state = firstState, action) => {
    if (heard.match(action)) return action.payload;
    if (purge.match(action)) return reducer(resetFor('logout', state), action);
    if (saved && dropScreenState.match(action)) return resetFor('crash', state);
    return reducer(state, action);
  });
  store.dispatch(added(name));
  if (saved)
    onCopyFromOtherTab(name, () => {
      if (saved.isSharedByTabs) store.dispatch(heard(restored()));
    });
  return slice;
}

export const addMiddleware = (middleware: Middleware) => featureMiddleware.addMiddleware(middleware);

export const persistor = {
  /** Deletes what slices have saved on the device and resets them. */
  purge: () => void store.dispatch(purge()),
  /** Writes at once what waits for the thread to be free. */
  flush: writeWaiting,
};

onAction(purge, () => resetSavedState('logout'));
onAction(dropScreenState, () => resetSavedState('crash'));
store.subscribe(() => saveChanges(store.getState()));
