import type { SavedReqLocationAPIEntity } from '@/api/entities/places/saved-places';
import type { AnyTextKey } from '@/i18n/translate';
import { kindOfTag } from '@/places/saved/favourite-tag-rules';
import { quickRideTexts as texts } from './quick-ride-texts';

export interface QuickRideData {
  /** The first two invite to save the place. */
  mode: 'addHome' | 'addWork' | 'goHome' | 'goWork';
  titleTextKey: AnyTextKey;
  subtitleTextKey?: AnyTextKey;
  /** The place's own address. */
  subtitle?: string;
  place?: SavedReqLocationAPIEntity;
}

const NOON = 12;

/** What is still to be saved comes first; then the way to work until noon, and the way home from then on. */
export function quickRideOf(saved: readonly SavedReqLocationAPIEntity[], hour: number): QuickRideData {
  const [home, work] = (['Home', 'Work'] as const).map(kind =>
    saved.find(({ tag }) => kindOfTag(tag) === kind),
  );
  if (!home)
    return { mode: 'addHome', titleTextKey: texts.SaveYourHome, subtitleTextKey: texts.ThenOnePressIsEnough };
  if (!work)
    return { mode: 'addWork', titleTextKey: texts.SaveYourWork, subtitleTextKey: texts.ThenOnePressIsEnough };
  const [mode, titleTextKey, place] =
    hour < NOON ? (['goWork', texts.RideToWork, work] as const) : (['goHome', texts.RideHome, home] as const);
  return { mode, titleTextKey, subtitle: place.area ?? place.locationName, place };
}
