/*
 * Reads `use_slider_or_pill` from the city config and follows its changes.
 */
import { useAppSelector } from '@/app/store/hooks';
import { selectCityConfig } from './selectors';

export const useSliderOrPill = () => useAppSelector(state => selectCityConfig(state, 'use_slider_or_pill'));
