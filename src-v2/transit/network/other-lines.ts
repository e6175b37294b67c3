import type { BusLegExtraInfo } from '@/api/entities/transit/journey-legs';
import { peekTransportData } from './transport-data-store';

/** A ticket or pass is good on buses of its own kind and on those before it. */
const BUS_KINDS = ['ORDINARY', 'EXPRESS', 'EXECUTIVE', 'AC', 'PREMIUM'];

/** Whether a ticket for this kind of bus may be good on a line. What isn't known speaks for it. */
function mayTake(shortName: string, tier = '') {
  const lines = peekTransportData()?.routes.filter(route => route.shortName === shortName) ?? [];
  const bought = BUS_KINDS.indexOf(tier);
  return (
    bought < 0 ||
    lines.length === 0 ||
    lines.some(({ serviceType = '' }) => BUS_KINDS.indexOf(serviceType) <= bought)
  );
}

/** The other lines that lead there, without those on which the leg's fare doesn't hold. */
export const otherLinesOf = ({
  alternateShortNames,
  selectedServiceTier,
}: Pick<BusLegExtraInfo, 'alternateShortNames' | 'selectedServiceTier'>) =>
  alternateShortNames.filter(name => mayTake(name, selectedServiceTier?.serviceTierType));
