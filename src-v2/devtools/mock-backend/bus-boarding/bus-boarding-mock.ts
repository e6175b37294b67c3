/*
 * Bundles the boarding routes with a demo setting, a panel section and a story. All of them take
 * their bus numbers from busCodes, so the codes that the panel shows are the ones the routes react
 * to.
 */
import { navigate } from '@/app/routes/navigate';
import type { MockFeature } from '../mock-feature';
import { codes } from '../panel-controls';
import { boardingIsRefused, boardingRoutes } from './boarding-routes';
import { addressOnBus, busCodes } from './bus-codes';

export const busBoardingMock: MockFeature = {
  routes: boardingRoutes,
  demoSettings: { editions: { default: { uiConfig: { zazaFleetNumbers: [busCodes.tourist.code] } } } },
  panel: {
    subject: 'Transit',
    sections: {
      'Boarding by code': [
        boardingIsRefused,
        codes(
          Object.values(busCodes).map(({ code, leadsTo }) => ({
            title: code,
            text: leadsTo,
            value: addressOnBus(code),
          })),
        ),
      ],
    },
  },
  stories: [
    {
      id: 'bus-code',
      title: 'Board a bus by its code',
      hint: `Type ${busCodes.ordinary.code}; the Transit page lists more codes`,
      edition: 'ulvo',
      // Opens the code entry tab; the rider still types the code from the hint.
      open: () => navigate('busOTPTab_homescreen'),
    },
  ],
};
