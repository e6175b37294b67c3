/*
 * Chooses between the home sheet with its surroundings and a notice of restriction, by what
 * selectRestriction returns. The overlay is rendered only in the Home stage, while the buttons,
 * sheet and popups stay through the other stages.
 */
import { useEffect } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { EventType, events } from '@/app/analytics/telemetry/boot/boot-events';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { AccessRestricted } from './gate/AccessRestricted';
import { selectRestriction } from './gate/select-restriction';
import { HomeScreenFragment } from './HomeScreenFragment';
import { HomeMapButtons } from './map/HomeMapButtons';
import { HomePopups } from './popups/HomePopups';

const HomeOverlay = lazyHelper(
  'The greeting and the header were not loaded:',
  async () => (await import('./overlay/HomeOverlay')).HomeOverlay,
);

/** The home sheet and what floats around it, or the reason why the rider can't use it. */
export function HomeScreenView() {
  const restriction = useAppSelector(selectRestriction);
  const isHome = useAppSelector(selectBottomSheetStage) === BottomSheetStage.Home;
  // Runs once per mount, and also for a restricted rider, so the first render is reported in both
  // cases.
  useEffect(() => {
    events.markFirstScreenRender(EventType.ON_CREATE_TO_HOME);
    logEvent('VR_HOME_SCREEN_RENDER');
  }, []);
  // Has to stay below the hooks, since React needs the same hooks in each render, restricted or
  // not.
  if (restriction) return <AccessRestricted restrictionType={restriction} />;
  return (
    <>
      <HomeMapButtons />
      {isHome && <HomeOverlay />}
      <HomeScreenFragment />
      <HomePopups />
    </>
  );
}
