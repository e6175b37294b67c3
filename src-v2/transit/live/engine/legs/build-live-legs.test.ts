import type { LegInfo } from '@/api/entities/transit/journeys';
import { metroJourney } from '@/api/samples/journeys';
import { buildLiveLegs } from './build-live-legs';
import type { PlannedLeg } from './live-leg';

test.each([
  ['ACTIVE', false],
  ['CANCELLED', true],
] as const)(
  'beside a ticket that is %s, a pass that covers the ride is shown: %s',
  (contents, isPassShown) => {
    const [, metro] = metroJourney.legs as LegInfo[];
    const leg = {
      ...metro,
      hasApplicablePasses: true,
      bookingStatus: { tag: 'FRFSTicket', contents },
    } as LegInfo;
    const plan = () => ({ legOrder: '1', origin: {} }) as PlannedLeg;
    expect(buildLiveLegs([leg], plan)[0]?.hasApplicablePasses).toBe(isPassShown);
  },
);
