/*
 * React-redux hooks bound to the store's types, so components needn't annotate state or dispatch.
 */
import { useDispatch, useSelector, useStore } from 'react-redux';
import type { AppDispatch, AppState, store } from './store';

export const useAppDispatch = useDispatch.withTypes<AppDispatch>();
export const useAppSelector = useSelector.withTypes<AppState>();
export const useAppStore = useStore.withTypes<typeof store>();
