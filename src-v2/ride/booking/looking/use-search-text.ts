import { useEffect, useState } from 'react';
import { selectSearchId, selectUserProfile } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import {
  defaultBoostedRotatingTextConfig,
  defaultRotatingTextConfig,
  getFemaleRotatingTextConfig,
} from '@/config/remote-defaults/searching-texts';
import { selectAppConfig } from '@/config/selectors';
import { transformLanguage } from '@/i18n/languages';
import { selectIsSearchBoosted, selectSelectedPricingItems } from '../../search/search-selectors';
import { searchStartOf } from '../driver-search/search-start';
import { textAt } from './rotating-text';

/** What the search is busy with, in the rider's language, and how much of the map that is about. */
export function useSearchText(): { text: string; zoom?: number } {
  const profile = useAppSelector(selectUserProfile);
  const isBoosted = useAppSelector(state => selectIsSearchBoosted(state));
  const [item] = useAppSelector(state => selectSelectedPricingItems(state));
  const { enableFemaleRotatingText } = useAppSelector(selectAppConfig).flowConfig;
  const searchId = useAppSelector(state => selectSearchId(state));
  const [now, setNow] = useState(Date.now);
  const [start] = useState(() => searchStartOf(searchId) ?? now);

  const texts = isBoosted ? defaultBoostedRotatingTextConfig.default : defaultRotatingTextConfig.default;
  const asksWomenFirst = enableFemaleRotatingText && profile?.gender === 'FEMALE';
  const list = asksWomenFirst
    ? getFemaleRotatingTextConfig(texts, item?.vehicleVariant ?? item?.serviceTierType)
    : texts;
  const shown = textAt(list, (now - start) / 1000);
  const wait = (shown?.secondsLeft ?? 0) * 1000;

  useEffect(() => {
    if (wait <= 0) return undefined;
    const timer = setTimeout(() => setNow(Date.now()), wait);
    return () => clearTimeout(timer);
  }, [wait]);

  const { texts: byLanguage = {}, zoomLevel: zoom } = shown?.entry ?? {};
  return { text: byLanguage[transformLanguage(profile?.language)] || byLanguage.en || '', zoom };
}
