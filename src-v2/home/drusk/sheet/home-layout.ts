import { Dimensions } from 'react-native';

const window = Dimensions.get('window');
/** On a phone on its side, pictures as high as its width asks for would leave no room for the search. */
const width = Math.min(window.width, window.height);

/** The picture at the top of the sheet, over the full width. */
export const HERO_HEIGHT = Math.round((width * 917) / 1608);
/** What is seen of the map above the raised sheet. */
export const MAP_BAND_HEIGHT = 136;
/** How far the hero reaches up over the map. */
export const HERO_OVERLAP = Math.round(HERO_HEIGHT * 0.47);
export const HEADER_BELOW_BAND = HERO_HEIGHT - HERO_OVERLAP;
export const HERO_LINES_TOP = Math.round(HERO_HEIGHT * 0.52);
const HERO_LINES_HEIGHT = 56;

export const MAP_AD_INSET = 16;
export const MAP_AD_HEIGHT = Math.round(((width - 2 * MAP_AD_INSET) * 108) / 343);
/** Above the ad there is room for one line of text. */
export const MAP_AD_LINE_HEIGHT = HERO_LINES_HEIGHT / 2;
const MAP_AD_TOP = HERO_LINES_TOP + MAP_AD_LINE_HEIGHT + 8;

export const SEARCH_BAR_HEIGHT = 60;
/** The search bar lies half on the hero. */
export const SEARCH_BAR_OVERLAP = 30;
/** How far the search bar moves down to clear the ad. */
export const MAP_AD_CONTENT_SHIFT = MAP_AD_TOP + MAP_AD_HEIGHT + 8 - (HERO_HEIGHT - SEARCH_BAR_OVERLAP);

// Heights from the sheet's top edge down to where something ends: the search bar, the lines of text, the ad.
export const HEADER_BLOCK_HEIGHT = HEADER_BELOW_BAND + SEARCH_BAR_OVERLAP;
/** How far down the screen the search bar ends below an ad. A lower window does without the ad. */
export const SEARCH_BELOW_AD_END = MAP_BAND_HEIGHT + HEADER_BLOCK_HEIGHT + MAP_AD_CONTENT_SHIFT;
/** @public The sheet rests below the search bar today. */
export const GREETING_BLOCK_HEIGHT = HERO_LINES_TOP - HERO_OVERLAP + HERO_LINES_HEIGHT;
/** @public The sheet rests below the search bar today. */
export const MAP_AD_BLOCK_HEIGHT = MAP_AD_TOP + MAP_AD_HEIGHT - HERO_OVERLAP - 8;

/** Of the map behind the hero's picture, only the lowest quarter counts as hidden. */
export const visibleMapHeightFor = (height: number) => height - Math.round(HERO_OVERLAP * 0.25);
export const MAP_BAND_VISIBLE_HEIGHT = visibleMapHeightFor(MAP_BAND_HEIGHT);
