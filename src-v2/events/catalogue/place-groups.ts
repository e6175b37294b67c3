/*
 * Sorts places into the few groups that the catalogue shows as tabs, and gives each group its
 * icon. The place type from the server goes through one map, and a type that isn't in it falls to
 * Other. The group's value is the very text on its pill, so changing a value changes what the
 * rider reads.
 */
import type { TicketPlace } from '@/api/entities/transit/ticket-places';
import type { LineIconName } from '@/design/icons/line-icons';

/** The catalogue's groups, by the words that stand on tabs and tickets. */
export const CustomCategories = {
  Museum: 'Museums',
  ThemePark: 'Theme parks',
  Wildlife: 'Wildlife',
  Heritage: 'Heritage',
  Religious: 'Religious sites',
  Other: 'Other',
} as const;
export type CustomCategories = (typeof CustomCategories)[keyof typeof CustomCategories];

/**
 * Several types may share a group. The key type admits undefined so that a place without a type
 * can be looked up too.
 */
const groups = new Map<string | undefined, CustomCategories>([
  ['Museum', CustomCategories.Museum],
  ['ArtGallery', CustomCategories.Museum],
  ['ThemePark', CustomCategories.ThemePark],
  ['AmusementPark', CustomCategories.ThemePark],
  ['WaterPark', CustomCategories.ThemePark],
  ['WildLifeSanctuary', CustomCategories.Wildlife],
  ['HeritageSite', CustomCategories.Heritage],
  ['ReligiousSite', CustomCategories.Religious],
]);

export const getMappedPlaceTypes = (placeType: string | undefined) =>
  groups.get(placeType) ?? CustomCategories.Other;

/** The groups in the order in which their places come, with Other last. */
export function tabsOf(places: readonly TicketPlace[]) {
  // The Set keeps first appearances. The types ReligiousSite, Zoo, Museum, ArtGallery give
  // Religious sites, Other, Museums.
  const tabs = [...new Set(places.map(({ placeType }) => getMappedPlaceTypes(placeType)))];
  const isOther = (tab: CustomCategories) => Number(tab === CustomCategories.Other);
  // Other counts 1 and the rest 0, and the sort is stable, so only Other moves: Religious sites,
  // Museums, Other.
  return tabs.sort((a, b) => isOther(a) - isOther(b));
}

const tabIcons: Partial<Record<CustomCategories, LineIconName | readonly string[]>> = {
  [CustomCategories.ThemePark]: [
    'M12 3a7 7 0 1 0 0 14 7 7 0 0 0 0-14Z',
    'M5 10h14M12 3v7M8 21l4-11 4 11M6 21h12',
  ],
  [CustomCategories.Museum]: ['M3 9l9-5 9 5H3Z', 'M6 12v5M12 12v5M18 12v5M3 20h18'],
  [CustomCategories.Religious]: ['M12 2v3M9 9l3-4 3 4 3 11H6L9 9Z', 'M8 13h8M12 17v3M3 20h18'],
  [CustomCategories.Heritage]: ['M4 20V5h3v3h3.5V5h3v3H17V5h3v15H4Z', 'M10 20v-4a2 2 0 0 1 4 0v4'],
  [CustomCategories.Wildlife]: 'paw',
};

export const getTabIcon = (category: CustomCategories) => tabIcons[category];
