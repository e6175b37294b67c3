/*
 * Joins the search bar, the action behind it and the notice for when ride hailing is off. A press
 * on the bar and one kept by `earlyPress` run the same `open`, which starts a search or, through
 * its callback, opens the notice.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { ComingSoonModal } from './ComingSoonModal';
import { earlyPress } from './early-press';
import { SearchBar } from './SearchBar';
import { useOpenHomeSearch } from './use-open-home-search';

const texts = defineTexts({
  ComingSoons: 'Coming soon',
  featureComingSoonMessage: 'This will be available in future versions of the app',
});

/** The home sheet's search bar. It also answers a press from before the home screen was there. */
export function WhereAreYouGoingFlow({ recenterLocation }: { recenterLocation(): void }) {
  const [isNoticeOpen, setIsNoticeOpen] = useState(false);
  const t = useTranslate();
  // Decides only on the notice's words: this design gets translated ones, the others the modal's
  // default title and an English message.
  const isSivrel = useAppSelector(
    state => selectAppConfig(state).uiConfig.homeScreenVariants.searchBar === 'sivrel',
  );
  const open = useOpenHomeSearch({
    recenterLocation,
    source: 'wryg_searchInput',
    onRideHailingDisabled: () => setIsNoticeOpen(true),
  });
  // `open` is a new function on each render. The effect event calls the latest one, so the effect
  // below needn't register again.
  const onEarlyPress = useEffectEvent(open);
  useEffect(() => earlyPress.answer(() => onEarlyPress()), []);
  return (
    <>
      <SearchBar onPressSearchInput={open} />
      <ComingSoonModal
        visible={isNoticeOpen}
        onClose={() => setIsNoticeOpen(false)}
        title={isSivrel ? t(texts.ComingSoons) : undefined}
        message={
          isSivrel
            ? t(texts.featureComingSoonMessage)
            : 'This will be available in future versions of the application'
        }
      />
    </>
  );
}
