/*
 * Turns the city's `explore_section` into spots that are ready to show. Each item loses its misfit
 * fields, is judged by where it can lead, and is dropped if that is nowhere; the others get texts
 * for the rider's language and a press action of their own. The city is returned too, since the
 * name of a category can depend on it.
 */
import { selectOperatingCity } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { withoutMisfits } from '@/config/remote/deep-merge';
import type { ExploreItem } from '@/config/remote-defaults/screens/home-sections';
import { selectCityConfig } from '@/config/selectors';
import { selectLanguage } from '@/i18n/effective-language';
import { locationFromExploreSection } from '@/places/addresses/location-transforms';
import { useGoToPlace } from '@/places/suggestions/use-go-to-place';
import { openOutside } from '@/platform/links/incoming-links';
import { getCategory, type SpotCategory } from './categories';

export interface FamousSpot {
  title: string;
  description?: string;
  image?: string;
  category: SpotCategory;
  onPress(): void;
}

type SpotPress = 'Location' | 'WebLink' | undefined;

/** A spot with a page opens it; one that can be found is ridden to; any other leads nowhere. */
const pressKindOf = ({ dynamic_action, lat, lon }: ExploreItem): SpotPress => {
  // A page wins over coordinates when an item has both.
  if (dynamic_action?.contents?.url) return 'WebLink';
  // Both coordinates are needed, and a 0 counts as missing.
  return lat && lon ? 'Location' : undefined;
};

/** A field of another kind, as a number for an address, is left out, and the spot stays. */
const example = {
  name: '',
  localizedName: {},
  description: '',
  localizedDescription: {},
  subTitle: '',
  localizedSubTitle: {},
  address: '',
  image: '',
  category: '',
  dynamic_action: { contents: { url: '' } },
};

/** The city's spots that lead somewhere. */
export function useFamousSpots(): { spots: FamousSpot[]; city: string } {
  const city = useAppSelector(selectOperatingCity);
  const language = useAppSelector(selectLanguage);
  const items = useAppSelector(state => selectCityConfig(state, 'explore_section'));
  const { goTo } = useGoToPlace();

  const handleFamousDestClick = (item: ExploreItem, kind: SpotPress) => {
    // A page that fails to open leaves the press without effect; the catch keeps the failure from
    // becoming an unhandled rejection.
    if (kind === 'WebLink') void openOutside(item.dynamic_action?.contents?.url ?? '').catch(() => undefined);
    if (kind === 'Location') goTo(locationFromExploreSection(item, language), 'home_famous_spot');
  };
  // `flatMap` lets an item yield one spot or, with an empty list, none.
  const spots = items.flatMap(given => {
    // Has to come first: the code below reads `item` and relies on its fields being of the
    // expected kind.
    const item = withoutMisfits(example, given);
    const kind = pressKindOf(item);
    if (!kind) return [];
    // The name steps in only for an undefined title, not for an empty one.
    const { title = item.name, subtitle: description } = locationFromExploreSection(item, language);
    const onPress = () => handleFamousDestClick(item, kind);
    return [{ title, description, image: item.image, category: getCategory(item.category), onPress }];
  });
  return { spots, city };
}
