import { everyCity } from './cities';

/** Whether saved and recent places move to the front of what place search finds. */
export const defaultFilterAutocompleteConfig = everyCity(false, { bangalore: true });

/** Whether tips are chosen on a slider or from pills. */
export const defaultSliderOrPillConfig = everyCity({ sliderOnEstimates: false, sliderOnSearch: true });
