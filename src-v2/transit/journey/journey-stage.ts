import type { BackendJourneyStatus } from '@/api/enums/api-enums';

type JourneyStage =
  | 'ahead'
  | 'underWay'
  /** The rider has travelled, or could have. It may still wait for its rating. */
  | 'ended'
  /** It never took place. */
  | 'off';

const stages: Record<BackendJourneyStatus, JourneyStage> = {
  NEW: 'ahead',
  INITIATED: 'ahead',
  CONFIRMED: 'ahead',
  INPROGRESS: 'underWay',
  FEEDBACK_PENDING: 'ended',
  COMPLETED: 'ended',
  EXPIRED: 'ended',
  CANCELLED: 'off',
  FAILED: 'off',
};

/** What a journey's status means to the rider; nothing while the status isn't known. */
export const journeyStageOf = (status: BackendJourneyStatus | undefined) => status && stages[status];

/** Whether the journey won't go on. */
export function isJourneyOver(status: BackendJourneyStatus | undefined) {
  const stage = journeyStageOf(status);
  return stage === 'ended' || stage === 'off';
}
