/*
 * Shows the safety setup: an overview, or the one page opened from it. Both designs share
 * SetupFlow, which holds the id of the open page and picks the page from it, while each design
 * passes in its own overview as a function. An overview opens a page by handing over its id, and
 * leaving the page clears that id. The second design adds tabs, and puts an introduction sheet
 * before two of the stages.
 */
import { type ReactNode, useRef, useState } from 'react';
import type { ScreenProps } from '@/app/routes/screen-params';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { SafetyIntroModal } from '../intro/SafetyIntroModal';
import { DriverSafetyStandards } from './overview/DriverSafetyStandards';
import { EmergencyActionsModal, SafetyCheckInsModal } from './overview/intro-sheets';
import { safetyMeasures } from './overview/overview-items';
import { type OverviewProps, SafetyUI, SafetyUIV2 } from './overview/SafetyUI';
import type { SetupTab } from './overview/TabBar';
import { TrustedContactsHelp } from './overview/TrustedContactsHelp';
import { CurrentDesign, classicDesign, type SetupDesign, v2Design } from './setup-design';
import { setupTexts } from './setup-texts';
import { StageFlow } from './stages/StageFlow';
import { useSafetyHook } from './use-safety-hook';
import { SafetyVideos } from './videos/SafetyVideos';
import { useSafetyVideos } from './videos/safety-videos';

interface SetupFlowProps {
  design: SetupDesign;
  safetyStageId?: string;
  overview(props: OverviewProps): ReactNode;
}

/**
 * The overview or one of its pages. Leaving a page always leads to the overview, as
 * does an id that isn't offered.
 */
function SetupFlow({ design, safetyStageId, overview }: SetupFlowProps) {
  const setup = useSafetyHook(design);
  const hasVideos = useSafetyVideos().length > 0;
  // Only the first value counts: a safetyStageId that changes while the screen is mounted doesn't
  // switch the page.
  const [openId, setOpenId] = useState(safetyStageId);
  const onBack = () => setOpenId(undefined);

  function page() {
    // Looking the id up among the offered stages lets an unknown or withdrawn one fall through to
    // the checks below, and at last to the overview.
    const stageId = setup.safetyStages.find(id => id === openId);
    if (stageId)
      return (
        <StageFlow
          stageId={stageId}
          setup={setup}
          onBack={onBack}
          titleKey={setup.stageStatus[stageId].name}
        />
      );
    // Has a fixed title and is matched by its id alone, so it opens even if safetyStages doesn't
    // list it.
    if (openId === 'rideActions')
      return (
        <StageFlow setup={setup} onBack={onBack} stageId={openId} titleKey={setupTexts.SafetyMeasures} />
      );
    if (openId === 'safetyVideos' && hasVideos) return <SafetyVideos onBack={onBack} />;
    if (openId === 'contactsHelp') return <TrustedContactsHelp onBack={onBack} />;
    if (openId === 'driverSafetyStandards') return <DriverSafetyStandards onBack={onBack} />;
    // Uses the same condition as the videos page above. Otherwise the entry would stay in the list
    // without videos, and a tap on it would only show the overview again.
    const moreSafetyMeasures = safetyMeasures.filter(({ id }) => id !== 'safetyVideos' || hasVideos);
    // The introduction depends on the id the screen came with, not on openId, so going back from
    // that first stage doesn't bring it up either.
    return (
      <>
        {overview({ setup, moreSafetyMeasures, onNavigateToStage: setOpenId })}
        {/* Whoever came for one stage isn't held up by the introduction. */}
        {!safetyStageId && <SafetyIntroModal />}
      </>
    );
  }
  return <CurrentDesign value={design}>{page()}</CurrentDesign>;
}

export const SafetyFlow = ({ safetyStageId }: ScreenProps<'safetyScreen'>) => (
  <SetupFlow
    design={classicDesign}
    safetyStageId={safetyStageId}
    overview={props => <SafetyUI {...props} />}
  />
);

export function SafetyFlowV2({ safetyStageId, activeTab: firstTab }: ScreenProps<'safetyScreenV2'>) {
  // Held here, above the overview, so that the chosen tab is still there after a visit to a page.
  // Any first tab other than 'measures' starts on 'setup'.
  const [activeTab, setActiveTab] = useState<SetupTab>(firstTab === 'measures' ? 'measures' : 'setup');
  const checkInsSheet = useRef<SheetHandle>(null);
  const actionsSheet = useRef<SheetHandle>(null);
  const [videoKey, setVideoKey] = useState(0);

  /** Two stages are introduced first, until they are set up. */
  function openStage(stageId: string, { setup: { stageStatus }, onNavigateToStage }: OverviewProps) {
    if (stageId === 'safetyCheckIns' && !stageStatus[stageId].isCompleted)
      return checkInsSheet.current?.present();
    // Check-ins that are already set up get past the test above and open here, like any other
    // stage. Only emergencyActions that aren't completed go on to the sheet.
    if (stageId !== 'emergencyActions' || stageStatus[stageId].isCompleted) return onNavigateToStage(stageId);
    // Each opening gives the sheet a new key: 1 the first time, then 2.
    setVideoKey(videoKey + 1);
    actionsSheet.current?.present();
  }

  // The overview's own onNavigateToStage is replaced by openStage, but the sheets' start buttons
  // call the original one. Through openStage they would just present the sheet again, since the
  // stage isn't completed yet.
  const overview = (props: OverviewProps) => (
    <>
      <SafetyUIV2
        {...props}
        activeTab={activeTab}
        onTabChange={setActiveTab}
        onNavigateToStage={id => openStage(id, props)}
      />
      <PopUpModal sheetRef={checkInsSheet} isScrollable>
        <SafetyCheckInsModal
          onGetStarted={() => props.onNavigateToStage('safetyCheckIns')}
          onClose={() => checkInsSheet.current?.dismiss()}
        />
      </PopUpModal>
      <PopUpModal sheetRef={actionsSheet} isScrollable>
        <EmergencyActionsModal
          sheetRef={actionsSheet}
          videoKey={videoKey}
          onGetStarted={() => props.onNavigateToStage('emergencyActions')}
        />
      </PopUpModal>
    </>
  );
  return <SetupFlow design={v2Design} safetyStageId={safetyStageId} overview={overview} />;
}
