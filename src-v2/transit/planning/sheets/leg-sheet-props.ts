import type { LegInfo } from '@/api/entities/transit/journeys';
import type { JourneyDispatch } from '../journey-action';

export interface LegSheetProps {
  journeyId: string;
  leg: LegInfo;
  mpDispatch: JourneyDispatch;
}

/** Fares and waits of an earlier look at a leg's choices no longer hold. */
export const ALWAYS_FRESH = { refetchOnMountOrArgChange: true };
