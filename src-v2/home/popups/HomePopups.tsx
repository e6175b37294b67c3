import { GlimraInAppPopup } from '@glimra';
import { useState } from 'react';
import { lazyPart } from '@/app/routes/lazy-screen';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { useConfigContext } from '@/config/ui-config/ConfigProvider';
import { useIsSomethingAtHand } from '@/design/at-hand/AtHand';
import { HidingBoundary } from '../content/section/SectionSlot';

const LaunchVideo = lazyPart(async () => (await import('./LaunchVideo')).LaunchVideo);

/**
 * What the operator wants to be seen first, one after the other: a video, then a message. Both wait until the
 * home is at rest and never cover a search, another screen, or the button that leads to a running SOS.
 */
export function HomePopups() {
  const isHome = useAppSelector(selectBottomSheetStage) === BottomSheetStage.Home;
  const isSomethingAtHand = useIsSomethingAtHand();
  const isAtRest = useIsInFront() && isHome && !isSomethingAtHand;
  const video = useAppSelector(state => selectNewFeatureFlags(state).appLaunchVideoPopupConfig);
  const hasMessages = useAppSelector(state => selectAppConfig(state).flowConfig.enableGlimraInAppPopup);
  const [isVideoOver, setIsVideoOver] = useState(false);
  const themeColors = useConfigContext().get('themeColors');
  const endVideo = () => setIsVideoOver(true);
  return (
    <>
      {video && !isVideoOver && (
        <HidingBoundary name="launch video" onFailure={endVideo}>
          <LaunchVideo json={video} isAtRest={isAtRest} onOver={endVideo} />
        </HidingBoundary>
      )}
      {hasMessages && (
        <GlimraInAppPopup
          screen="Home"
          enabled={isAtRest && (!video || isVideoOver)}
          metadata={{
            buttonBackgroundColor: themeColors.Modal_primary_button_bg_color,
            buttonTextColor: themeColors.Modal_primary_button_text_color,
          }}
        />
      )}
    </>
  );
}
