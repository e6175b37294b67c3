import { GlimraInAppPopup } from '@glimra';
import { useState } from 'react';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { lazyPart } from '@/app/routes/lazy-screen';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { useConfigContext } from '@/config/ui-config/ConfigProvider';
import { useIsSomethingAtHand } from '@/design/at-hand/AtHand';
import { useIsSheetOpen } from '@/design/sheet/BehindSheets';
import { HidingBoundary } from '../content/section/SectionSlot';
import { BUSINESS_OFFER, shouldShowPopup } from './popup-frequency';

const LaunchVideo = lazyPart(async () => (await import('./LaunchVideo')).LaunchVideo);
const BusinessProfileOffer = lazyPart(
  async () => (await import('./BusinessProfileOffer')).BusinessProfileOffer,
);

/** Who has yet to take a first ride has no work rides to keep apart. */
function selectLacksBusinessProfile(state: AppState) {
  const { hasTakenRide, businessEmail } = selectUserProfile(state) ?? {};
  const { enableBusinessProfile } = selectAppConfig(state).flowConfig.businessProfileConfig;
  return enableBusinessProfile && !!hasTakenRide && !businessEmail;
}

/**
 * What the operator wants to be seen first, one after the other: a video, then a message or, where there is
 * none, once the offer of a business profile. All wait until the home is at rest and never cover a search,
 * another screen or sheet, or the button that leads to a running SOS.
 */
export function HomePopups() {
  const isHome = useAppSelector(selectBottomSheetStage) === BottomSheetStage.Home;
  const isSomethingAtHand = useIsSomethingAtHand();
  const isCovered = useIsSheetOpen();
  const isAtRest = useIsInFront() && isHome && !isSomethingAtHand && !isCovered;
  const video = useAppSelector(state => selectNewFeatureFlags(state).appLaunchVideoPopupConfig);
  const hasMessages = useAppSelector(state => selectAppConfig(state).flowConfig.enableGlimraInAppPopup);
  const [isVideoOver, setIsVideoOver] = useState(false);
  const [isOfferDue, setIsOfferDue] = useState(() => shouldShowPopup(BUSINESS_OFFER, 'once'));
  const isOffered = useAppSelector(selectLacksBusinessProfile) && isOfferDue;
  const themeColors = useConfigContext().get('themeColors');
  const endVideo = () => setIsVideoOver(true);
  const isVideoDue = !!video && !isVideoOver;
  return (
    <>
      {isVideoDue && (
        <HidingBoundary name="launch video" onFailure={endVideo}>
          <LaunchVideo json={video} isAtRest={isAtRest} onOver={endVideo} />
        </HidingBoundary>
      )}
      {isOffered && !isVideoDue && (
        <BusinessProfileOffer isAtRest={isAtRest} onOver={() => setIsOfferDue(false)} />
      )}
      {hasMessages && (
        <GlimraInAppPopup
          screen="Home"
          enabled={isAtRest && !isVideoDue}
          onShown={() => setIsOfferDue(false)}
          metadata={{
            buttonBackgroundColor: themeColors.Modal_primary_button_bg_color,
            buttonTextColor: themeColors.Modal_primary_button_text_color,
          }}
        />
      )}
    </>
  );
}
