/*
 * Keeps the spot categories in one table, from which the type, the check of configured names, the
 * texts and the looks are derived. Names from configuration enter through `getCategory`, so the
 * other functions can index the table without a check.
 */
import type { LineIconName } from '@/design/icons/line-icons';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { spotTexts as texts } from './spot-texts';

/**
 * Keys have to be in lower case, because `getCategory` lowers a name before it looks it up.
 * `satisfies` checks each row, while `as const` keeps the literal types.
 */
const categories = {
  airport: [texts.Airport, 'plane', '#2E6FDB'],
  park: [texts.Park, 'tree', '#2F8F5B'],
  heritage: [texts.Heritage, 'map', '#A2632B'],
  museum: [texts.Museum, 'map', '#8A4FBF'],
  sciencepark: [texts.SciencePark, 'tree', '#1F8A8A'],
  promotional: [texts.Promotional, 'tag', '#C2410C'],
  event: [texts.Events, 'calendar', '#B4236A'],
  velkavideos: [texts.VelkaVideos, 'globe', '#C62828'],
  videos: [texts.Videos, 'globe', '#C62828'],
  shopping: [texts.Shopping, 'bag', '#A8326B'],
  eateries: [texts.Eateries, 'cup', '#9A5B13'],
  publictransport: [texts.PublicTransport, 'bus', '#2E6FDB'],
  beach: [texts.Beach, 'navigation', '#0E7490'],
  sports: [texts.Sports, 'star', '#3F7D20'],
  office: [texts.Office, 'briefcase', '#4B5563'],
} as const satisfies Record<string, readonly [DefinedTextKey, LineIconName, color: string]>;

export type SpotCategory = keyof typeof categories;

/** The category that configuration names; whatever nobody knows counts as a park. */
export function getCategory(name = ''): SpotCategory {
  const known = name.toLowerCase();
  // Looks at own keys only, so that a name like 'constructor' doesn't pass for a category. 'Beach'
  // gives `beach`, but 'science park', with its space, gives `park`.
  return Object.hasOwn(categories, known) ? (known as SpotCategory) : 'park';
}

/**
 * Splitting at any run of white space also swallows the line break and the indent. Cities are
 * compared exactly, so they stand here in lower case.
 */
const southernCities =
  `bangalore mysore tumakuru davanagere shivamogga hubli mangalore gulbarga udupi chennai vellore
  hosur madurai thanjavur tirunelveli salem trichy pondicherry`.split(/\s+/);
const otherCities =
  `hyderabad kochi trivandrum thrissur kozhikode bhubaneswar cuttack puri goa pune mumbai delhi noida
  gurugram`.split(/\s+/);

/** The category's name. The videos go by the name that the service has in the city. */
export function getCategoryName(category: SpotCategory, city: string): DefinedTextKey {
  if (category !== 'videos') return categories[category][0];
  // 'chennai' gives `VelkaVideos`, 'pune' gives `RombuVideos`, and a city in neither list gives
  // `Videos`.
  if (southernCities.includes(city)) return texts.VelkaVideos;
  return otherCities.includes(city) ? texts.RombuVideos : texts.Videos;
}

export function categoryLook(category: SpotCategory) {
  const [, icon, color] = categories[category];
  return { icon, color, size: category === 'airport' ? 18 : 13 };
}
