import { useAppSelector } from '@/app/store/hooks';
import { selectCityConfig } from './selectors';

/** Whether place search moves saved and recent places to the front. */
export const useFilterAutocomplete = () =>
  useAppSelector(state => selectCityConfig(state, 'filter_autocomplete'));

export const useSliderOrPill = () => useAppSelector(state => selectCityConfig(state, 'use_slider_or_pill'));
