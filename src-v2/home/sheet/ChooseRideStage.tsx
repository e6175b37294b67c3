import { ChooseRideFlow } from '@/ride/search/ChooseRideFlow';
import { JourneysAmongEstimates, ViewJourneyFooter } from '@/transit/options/JourneysAmongEstimates';

export { loadChooseRideDesign } from '@/ride/search/choose-ride-designs';

/** Rides know nothing of public transport, so its journeys join the list here. */
export const ChooseRideStage = () => (
  <ChooseRideFlow Journeys={JourneysAmongEstimates} JourneyFooter={ViewJourneyFooter} />
);
