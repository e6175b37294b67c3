/*
 * Shows the banner that the store's state calls for and ties it to its subject. The banner type
 * selects a row of bannerTable, and the subject in that row picks the press: open the preferences,
 * the assistance or the explanation of a zone. Only the assistance is opened by local state; the
 * other two go through the store and a shared ref.
 */
import { useState } from 'react';
import { navigate } from '@/app/routes/navigate';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { SpecialAssistance } from '@/profile/assistance/SpecialAssistance';
import { BottomSheetTopBanner } from '@/ride/banners/BottomSheetTopBanner';
import { bannerTable } from '@/ride/banners/banner-table';
import { selectEstimatesBanner } from '@/ride/banners/banner-type';
import { selectActivePreferences } from '@/ride/search/preferences/active-preferences';
import { openPreferences } from '@/ride/search/preferences/preferences-sheet-slice';

/** The banner on the home sheet. A press leads to where its subject is changed or explained. */
export function HomeBanner({ showHandle }: { showHandle: boolean }) {
  const bannerType = useAppSelector(selectEstimatesBanner);
  const preferences = useAppSelector(selectActivePreferences);
  const isChoosing = useAppSelector(selectBottomSheetStage) === 'ChooseRide';
  const { specialPickUpInfoBottomSheetModalRef: zoneInfo } = useRefsContext();
  const [isAssistanceOpen, setIsAssistanceOpen] = useState(false);
  if (!bannerType) return null;

  const { subject } = bannerTable[bannerType];
  // The preferences can be opened only while the rider chooses a ride. At another stage their
  // entry is undefined, so the banner gets no press handler, just as it does when its row has no
  // subject.
  const presses = {
    preferences: isChoosing ? () => dispatch(openPreferences()) : undefined,
    assistance: () => setIsAssistanceOpen(true),
    // The ref is read at the moment of the press, and nothing happens if no sheet is attached to
    // it.
    zone: () => zoneInfo.current?.present(),
  };
  const hasInfo = isChoosing && subject === 'preferences';
  return (
    <>
      <BottomSheetTopBanner
        bannerType={bannerType}
        preferences={preferences}
        showHandle={showHandle}
        onBannerPress={subject && presses[subject]}
        onInfoPress={hasInfo ? () => navigate('ridePreferencesLearnMore') : undefined}
      />
      <SpecialAssistance isOpen={isAssistanceOpen} onClose={() => setIsAssistanceOpen(false)} />
    </>
  );
}
