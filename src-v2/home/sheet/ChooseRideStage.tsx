import { ChooseRideFlow } from '@/ride/choose-ride/ChooseRideFlow';
import { JourneysAmongEstimates, ViewJourneyFooter } from '@/transit/planning/options/JourneysAmongEstimates';

export { loadChooseRideDesign } from '@/ride/choose-ride/choose-ride-designs';

/** Rides know nothing of public transport, so its journeys join the list here. */
export const ChooseRideStage = () => (
  <ChooseRideFlow Journeys={JourneysAmongEstimates} JourneyFooter={ViewJourneyFooter} />
);
