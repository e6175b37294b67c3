import type { MockFeature } from '../mock-feature';
import { button } from '../panel-controls';
import { storeUsualTrips } from '../transit/usual-trips';

/** The homes for riders of bus, metro and train. */
export const transitHomeMock: MockFeature = {
  demoSettings: {
    appConfig: {
      uiConfig: {
        enableQuickTripCard: true,
        // Usual trips show at every hour.
        quickTripConfig: {
          morningWindow: { startHour: 0, endHour: 12 },
          eveningWindow: { startHour: 12, endHour: 24 },
        },
      },
    },
    // No edition of its own has this home in the sheet for rides.
    remoteValues: { app_system_config: { pallenRombu: { default: { appType: 'multimodal' } } } },
  },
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
