import type { PricingItem } from '../pricing/pricing-item';

export interface EstimateSection {
  /** Ride options stand in sections of type "NORMAL" only. */
  type: string;
  data: readonly PricingItem[];
}

type Estimate = Pick<PricingItem, 'id' | 'serviceTierName' | 'agencyName'>;

/** The same option, or the one that took its place in a later answer. */
export const isSameEstimate = (candidate: Estimate | undefined, target: Estimate): boolean =>
  !!candidate &&
  ((!!target.id && candidate.id === target.id) ||
    (!!target.serviceTierName &&
      candidate.serviceTierName === target.serviceTierName &&
      candidate.agencyName === target.agencyName));

/** How many options stand before the first chosen one. */
export function countRidesAbove(sections: readonly EstimateSection[], chosen: readonly Estimate[]): number {
  const cards = sections.filter(({ type }) => type === 'NORMAL').flatMap(({ data }) => data);
  const first = cards.findIndex(card => chosen.some(item => isSameEstimate(item, card)));
  return Math.max(0, first);
}
