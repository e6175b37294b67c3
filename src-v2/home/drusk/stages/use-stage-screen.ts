import { useIsFocused } from '@react-navigation/native';
import { useEffectEvent, useLayoutEffect } from 'react';
import { closeScreens, goBack, popTo } from '@/app/routes/navigate';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { rememberStage } from '../../remember-stage';
import { type StageScreen, stageScreens, stepAt } from './stage-screens';

/**
 * Shows the screen that the stage of the search needs, over the transit home. Each of these screens calls
 * this, but only the one in front acts. Returns false while the calling screen is about to close.
 */
export function useStageScreen(here: StageScreen | 'home'): boolean {
  const isFocused = useIsFocused();
  const stage = useAppSelector(selectBottomSheetStage);
  const step = isFocused ? stepAt(here, stage) : 'stay';

  const follow = useEffectEvent(() => {
    if (!isFocused) return;
    rememberStage(stage);
    if (step === 'close all') closeScreens(stageScreens);
    else if (step === 'close') goBack();
    else if (step !== 'stay') popTo(step);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the step follows from them
  useLayoutEffect(() => follow(), [isFocused, stage]);
  return !step.startsWith('close');
}
