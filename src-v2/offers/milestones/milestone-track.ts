import { useTranslate } from '@/i18n/translate';
import { milestoneTexts as texts } from './milestone-texts';
import type { MilestoneStep } from './milestones';

export interface MilestoneTrackProps {
  steps: readonly MilestoneStep[];
  showMessage: boolean;
  /** Marks the step to reach next. */
  highlightNext: boolean;
  completedMessage?: string;
  /** What is announced in place of the steps. */
  label?: string;
  size: 'compact' | 'regular';
  testID: string;
}

const lastUnlockedIndex = (steps: readonly MilestoneStep[]) =>
  steps.findLastIndex(({ unlocked }) => unlocked);

/** What a track of steps shows, and how far its line is filled. */
export function useMilestoneTrack(props: MilestoneTrackProps) {
  const { steps, showMessage, highlightNext, completedMessage = '', label, size, testID } = props;
  const t = useTranslate();
  const latestUnlocked = lastUnlockedIndex(steps);
  const hasUnlocked = latestUnlocked >= 0;
  const isComplete = steps.length > 0 && steps.every(({ unlocked }) => unlocked);
  const currentIndex = highlightNext && latestUnlocked + 1 < steps.length ? latestUnlocked + 1 : -1;
  const completion = isComplete ? completedMessage.trim() : '';
  const stepMessage = steps[latestUnlocked]?.message.trim() ?? '';
  const message = showMessage ? completion || stepMessage : '';
  return {
    steps,
    size,
    testID,
    latestUnlocked,
    hasUnlocked,
    isComplete,
    currentIndex,
    message,
    leadInDone: hasUnlocked || currentIndex >= 0,
    progressEnd: Math.max(latestUnlocked, currentIndex),
    /** The message belongs to the latest step, so it points there. */
    showCaret: message !== '' && completion === '',
    progressLabel: label || message || t(texts.MilestonesUnlocked, [latestUnlocked + 1, steps.length]),
  };
}
