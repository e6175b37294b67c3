import type { MockFeature } from '../mock-feature';
import { button } from '../panel-controls';
import { storeUsualTrips } from '../transit/usual-trips';

/** The homes for riders of bus, metro and train. */
export const transitHomeMock: MockFeature = {
  panel: { subject: 'Home', sections: { 'Usual trips': [button('Store usual trips', storeUsualTrips)] } },
  stories: [
    {
      id: 'multimodal-home',
      title: 'A home for rides, buses and trains',
      edition: 'pallenRombu',
      open: storeUsualTrips,
    },
    {
      id: 'transit-home',
      title: 'A home for riders of bus, metro and train',
      edition: 'ulvo',
      open: storeUsualTrips,
    },
  ],
  controls: { storeUsualTrips },
};
