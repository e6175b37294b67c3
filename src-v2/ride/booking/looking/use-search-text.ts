import { useEffect, useState } from 'react';
import { selectSearchId, selectUserProfile } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import {
  defaultBoostedRotatingTextConfig,
  defaultRotatingTextConfig,
  getFemaleRotatingTextConfig,
} from '@/config/remote-defaults/ride/searching-texts';
import { selectAppConfig } from '@/config/selectors';
import { selectLanguage } from '@/i18n/effective-language';
import { transformLanguage } from '@/i18n/languages';
import { selectSearchSeed } from '../../lifecycle/driver-search/looking-for-rides-slice';
import { searchStartOf } from '../../lifecycle/driver-search/search-start';
import {
  selectCustomerTip,
  selectIsSearchBoosted,
  selectSelectedPricingItems,
} from '../../search/record/search-selectors';
import { textAt } from './rotating-text';

function timesOf(searchId: string | null) {
  const now = serverNow();
  return { now, start: searchStartOf(searchId) ?? now };
}

interface SearchText {
  visibleText: string;
  /** The rider has read it before in this search. */
  isRepeated: boolean;
  currentZoom?: number;
}

/** What the search is busy with, in the rider's language, and how much of the map that is about. */
export function useRideSearchTextFlipper(): SearchText {
  const profile = useAppSelector(selectUserProfile);
  const language = useAppSelector(selectLanguage);
  // The texts of a boost speak of the tip, so more vehicles alone keep the plain ones.
  const isBoosted = useAppSelector(state => selectIsSearchBoosted(state) && !!selectCustomerTip(state));
  const [item] = useAppSelector(state => selectSelectedPricingItems(state));
  const { enableFemaleRotatingText } = useAppSelector(selectAppConfig).flowConfig;
  const searchId = useAppSelector(state => selectSearchId(state));
  const seed = useAppSelector(selectSearchSeed);
  const [times, setTimes] = useState(() => timesOf(searchId));
  const { now, start } = times;

  const texts = isBoosted ? defaultBoostedRotatingTextConfig.default : defaultRotatingTextConfig.default;
  const asksWomenFirst = enableFemaleRotatingText && profile?.gender === 'FEMALE';
  const list = asksWomenFirst
    ? getFemaleRotatingTextConfig(texts, item?.vehicleVariant ?? item?.serviceTierType)
    : texts;
  const shown = textAt(list, (now - start) / 1000);
  const end = shown && now + shown.secondsLeft * 1000;

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new tip begins the search anew
  useEffect(() => setTimes(timesOf(searchId)), [searchId, seed]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: after a correction of the clock the same end may still be ahead
  useEffect(() => {
    if (!end) return undefined;
    const timer = setTimeout(() => setTimes(timesOf(searchId)), end - serverNow());
    return () => clearTimeout(timer);
  }, [end, times, searchId]);

  const { texts: byLanguage = {}, zoomLevel: currentZoom } = shown?.entry ?? {};
  const visibleText = byLanguage[transformLanguage(language)] || byLanguage.en || '';
  return { visibleText, isRepeated: !!shown?.isRepeated, currentZoom };
}
