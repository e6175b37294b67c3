import type { LegInfo } from '@/api/entities/transit/journeys';
import { combineSplitLegs } from './connected-legs';

/** The QR texts of a journey's metro and bus tickets. */
export function getLegTickets(journey: { legs?: readonly LegInfo[] } | null | undefined) {
  const ticketsOf = (mode: 'Metro' | 'Bus') =>
    (journey?.legs ?? []).flatMap(({ legExtraInfo: info }) =>
      info.tag === mode ? (info.contents.tickets ?? []) : [],
    );
  return { metro: ticketsOf('Metro'), bus: ticketsOf('Bus') };
}

/** The same for split legs, in which every line of a leg repeats the leg's tickets. */
export const getTicketsFromLegs = (legs: readonly LegInfo[]) =>
  getLegTickets({ legs: combineSplitLegs(legs) });

/** What has been or will be paid back for a ticket leg. */
export function getRefundAmount({ legExtraInfo: info }: Pick<LegInfo, 'legExtraInfo'>): number {
  if (info.tag === 'Taxi' || info.tag === 'Walk') return 0;
  const { refund, refunds } = info.contents;
  if (!refunds?.length) return refund?.amount ?? 0;
  return refunds.reduce((sum, { amount, status }) => (status.includes('FAILURE') ? sum : sum + amount), 0);
}
