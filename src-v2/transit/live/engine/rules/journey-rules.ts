import { busIsComingRule, inTransitRules } from './in-transit-rules';
import { overviewRules } from './overview-rules';
import { preboardingRules } from './preboarding-rules';

/** What each live screen shows for the current leg. The first rule that fits decides. */
export const journeyRules = {
  LiveJourneyOverview: overviewRules,
  LiveJourneyDetail: [busIsComingRule, ...preboardingRules, ...inTransitRules],
};
