import { createContext } from 'react';
import type { Placement } from './choose-question';

/** Without a booking or a key nothing is asked. */
export interface FeedbackScope {
  bookingId?: string;
  /** Keeps the questions and answers of one scope of a booking apart from those of another. */
  scopeKey?: string;
  /** The questions are read again whenever this changes. */
  refetchKey?: string;
  /** The name that the questions use for the screen. */
  screen: string;
  /** The slots that the screen mounts. The first also draws the questions of placements that have none. */
  slots: readonly Placement[];
}

export const FeedbackScopeContext = createContext<FeedbackScope | null>(null);
