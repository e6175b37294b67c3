import type { useTranslate } from '@/i18n/translate';
import { countOf, type LegCategorySelection } from '../../legs/passengers/selections';
import { MODES, mapModeToTransitType } from '../../modes/modes';

/** A leg on sale, with the most tickets that it takes. */
export interface LegOnSale extends LegCategorySelection {
  maxTickets: number;
  /** The chosen seats say how many travel. */
  isCountFixed?: boolean;
  /** For how many the rider wanted tickets, which this leg may not have. */
  wanted?: number;
  /** Where it leads, to tell it from the other legs. */
  destination?: string;
}

/** A bus ticket that is bought so long before its bus leaves may have run out by then. */
export const LONG_BEFORE_MS = 3_600_000;

/** How many travel: not all of them have to have a ticket for each leg. */
export const everyoneOn = (legs: readonly LegOnSale[]) =>
  Math.max(0, ...legs.map(({ wanted, selections }) => Math.max(wanted ?? 0, countOf(selections))));

/** "Bus · Majestic" */
export const nameOfLeg = ({ travelMode, destination }: LegOnSale, t: ReturnType<typeof useTranslate>) =>
  [t(MODES[mapModeToTransitType(travelMode)].label), destination].filter(Boolean).join(' · ');
