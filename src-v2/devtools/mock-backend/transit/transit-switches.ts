/*
 * Holds the settings that bend the mock's public transport: switches, one choice and two stored
 * records. They only keep values; `conditionsNow` reads the closure, live data, delay and meddling
 * anew whenever it is called. The version string is built from two of them, the revision and the
 * large network, so a change to either gives another version.
 */
import { mockChoice, mockSwitch } from '../panel-controls';
import { storedRecord } from '../stored-record';

export const transitSwitches = {
  searchOutcome: mockChoice('journeySearch', 'A journey search finds', {
    journeys: 'Journeys',
    nothing: 'No journeys',
    NoPublicTransportRoutes: 'Warning: no public transport',
    NoSingleModeRoutes: 'Warning: not by that mode',
    NoUserPreferredFirstJourney: 'Warning: not as preferred',
  }),
  refuseLegChange: mockSwitch('refuseLegChange', 'Refuse the next change of a leg'),
  faresComeLater: mockSwitch('faresComeLater', 'The next journey comes without its fares', {
    hint: 'It has them when the app asks again.',
  }),
  railClosed: mockSwitch('railClosed', 'Metro and trains are closed for the night'),
  noLiveData: mockSwitch('noLiveData', 'No live data', { hint: 'Buses are known by their timetables only.' }),
  busesLate: mockSwitch('busesLate', 'Buses are 8 minutes late'),
  nearbyBusesFail: mockSwitch('nearbyBusesFail', 'The buses at a stop fail to load'),
  largeNetwork: mockSwitch('largeNetwork', 'Large network', {
    hint: '10,000 stops and 2,000 routes, from the next start of the app.',
  }),
};

/**
 * What a developer has done to the buses: moved them on, stopped them, silenced
 * one, withdrawn or crowded a line.
 */
export const busMeddling = storedRecord('bus_meddling', {
  leadSeconds: 0,
  frozenAt: 0,
  silentBus: '',
  busInstead: { tripId: '', number: '' },
  withdrawnLine: '',
  crowdedLine: '',
});

/**
 * Counting starts at 1. The version is put together on each call: with revision 3 and the large
 * network on, `transitDataVersion()` gives `bangalore-3-large`.
 */
export const publishedData = storedRecord('transit_data', { revision: 1 });

/** The version of a city's stops and routes. */
export const transitDataVersion = (city = 'Bangalore') =>
  `${city.toLowerCase()}-${publishedData.get().revision}${transitSwitches.largeNetwork.get() ? '-large' : ''}`;
