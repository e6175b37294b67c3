import type { BusLegExtraInfo } from '@/api/entities/transit/journey-legs';
import { peekTransportData } from './transport-data-store';

/** A ticket or pass is good on buses of its own kind and on those before it. */
const BUS_KINDS = ['ORDINARY', 'NON_AC', 'EXPRESS', 'SPECIAL', 'EXECUTIVE', 'AC', 'PREMIUM'];

/**
 * Whether a ticket for this kind of bus is good on all buses of a line. One that the
 * app doesn't know may cost more.
 */
function isGoodOn(shortName: string, tier: string | undefined) {
  const lines = peekTransportData()?.routes.filter(route => route.shortName === shortName) ?? [];
  const kinds = BUS_KINDS.slice(0, BUS_KINDS.indexOf(tier ?? '') + 1);
  return (
    lines.length > 0 &&
    lines.every(({ serviceType }) => serviceType === tier || kinds.includes(serviceType ?? ''))
  );
}

/** The other lines that lead there and on which the leg's fare holds. */
export const otherLinesOf = ({
  alternateShortNames,
  selectedServiceTier,
}: Pick<BusLegExtraInfo, 'alternateShortNames' | 'selectedServiceTier'>) =>
  alternateShortNames.filter(name => isGoodOn(name, selectedServiceTier?.serviceTierType));
