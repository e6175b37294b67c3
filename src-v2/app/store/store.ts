import {
  type Action,
  combineSlices,
  configureStore,
  createAction,
  createDynamicMiddleware,
  type Middleware,
  type Reducer,
  type ThunkDispatch,
} from '@reduxjs/toolkit';
import { beforeReducers } from './device-writes';
import { forgetSavedState, saveChanges } from './saved-state';

/**
 * What the state holds. The store knows no slice: each adds itself with `addSlice` and its type here:
 *
 *     declare module '@/app/store/store' {
 *       interface AppState extends WithSlice<typeof sessionSlice> {}
 *     }
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the slices
export interface AppState {}

const rootReducer = combineSlices().withLazyLoadedSlices<AppState>();
const featureMiddleware = createDynamicMiddleware();

export const store = configureStore({
  reducer: rootReducer as unknown as Reducer<AppState>,
  middleware: getDefault =>
    getDefault({ serializableCheck: false, immutableCheck: false }).concat(
      beforeReducers,
      featureMiddleware.middleware as Middleware,
    ),
});

export type AppDispatch = ThunkDispatch<AppState, undefined, Action>;
export const dispatch = store.dispatch as AppDispatch;

interface AnySlice {
  reducerPath: string;
  // biome-ignore lint/suspicious/noExplicitAny: slices hold states of every type
  reducer: Reducer<any, any>;
}

/** Adds a slice to the running store. Its state is there as soon as the slice's module has loaded. */
export function addSlice<S extends AnySlice>(slice: S): S {
  rootReducer.inject(slice);
  store.dispatch({ type: `store/added/${slice.reducerPath}` });
  return slice;
}

export const addMiddleware = (middleware: Middleware) => featureMiddleware.addMiddleware(middleware);

/** Told to every slice when the rider logs out. Each decides what it keeps. */
export const purge = createAction('store/purge');

export const persistor = {
  /** Deletes what slices have saved on the device and resets them. */
  purge() {
    forgetSavedState();
    store.dispatch(purge());
  },
};

store.subscribe(() => saveChanges(store.getState()));
