import type { LegInfo } from '@/api/entities/transit/journeys';
import type { JourneyDispatch } from './journey-action';

export interface LegSheetProps {
  journeyId: string;
  leg: LegInfo;
  mpDispatch: JourneyDispatch;
}

/** Loads a leg's choices anew each time they are shown, because fares and waiting times change. */
export const ALWAYS_FRESH = { refetchOnMountOrArgChange: true };
