/*
 * Tells a component whether one feature of the location memory is on, and re-renders it when that
 * changes.
 */
import { useAppSelector } from '@/app/store/hooks';
import { type MemoryFeature, selectIsLocationMemoryEnabled } from './memory-selectors';

export const useLocationMemoryEnabled = (feature: MemoryFeature) =>
  useAppSelector(state => selectIsLocationMemoryEnabled(state, feature));
