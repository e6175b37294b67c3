import { LiveJourneyOverviewFlow } from './LiveJourneyOverviewFlow';

/** The live tab while the rider is on a journey. */
export function LiveTabHomeScreen({ journeyId }: { journeyId: string }) {
  return <LiveJourneyOverviewFlow journeyId={journeyId} />;
}
