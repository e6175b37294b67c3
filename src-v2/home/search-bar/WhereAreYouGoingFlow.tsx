import { useEffect, useEffectEvent, useState } from 'react';
import { ComingSoonModal } from './ComingSoonModal';
import { earlyPress } from './early-press';
import { SearchBar } from './SearchBar';
import { useOpenHomeSearch } from './use-open-home-search';

/** The home sheet's search bar. It also answers a press from before the home screen was there. */
export function WhereAreYouGoingFlow({ recenterLocation }: { recenterLocation(): void }) {
  const [isNoticeOpen, setIsNoticeOpen] = useState(false);
  const open = useOpenHomeSearch({
    recenterLocation,
    source: 'wryg_searchInput',
    onRideHailingDisabled: () => setIsNoticeOpen(true),
  });
  const onEarlyPress = useEffectEvent(open);
  useEffect(() => earlyPress.answer(() => onEarlyPress()), []);
  return (
    <>
      <SearchBar onPressSearchInput={open} />
      <ComingSoonModal
        visible={isNoticeOpen}
        onClose={() => setIsNoticeOpen(false)}
        message="This will be available in future versions of the application"
      />
    </>
  );
}
