/*
 * Gathers what follows a ride into one mock feature: tips, questions, the list of past rides,
 * invoices and refunds. The routes, switches and records come from the neighbouring modules; this
 * one arranges them into a panel, stories and controls. The panel reads the tips, the last three
 * question responses and the mailed invoices from the same records that the controls or routes
 * use. The one switch made here works on the app's remote config, not on the mock backend.
 */
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { store } from '@/app/store/store';
import { deepNestedMerge } from '@/config/remote/deep-merge';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { selectAppConfig } from '@/config/selectors';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import type { MockFeature } from '../mock-feature';
import { readout, switchFor } from '../panel-controls';
import { startMockRide } from '../ride/ride-stories';
import { pastRidesKind, paysByCard } from '../ride/ride-switches';
import { CARD } from '../ride/settlement';
import { bookingListRoute } from './booking-list';
import { documentRoutes, mailedInvoices, pdfFault } from './document-routes';
import { historyStories } from './history-stories';
import { moneyRoutes, tipsOf } from './money-routes';
import { asksQuestions, questionResponses, questionRoutes } from './questions';
import { refusesNext } from './refusal-switch';

/**
 * The remote config key whose JSON text holds the app's settings.
 */
const CONFIG = 'app_system_config';

/**
 * Keeps no value of its own: it reads the flag from the app config in the store and writes it
 * through remote config.
 */
const financeInvoices = switchFor({
  name: 'financeInvoices',
  label: 'Invoices are the backend’s PDFs',
  // Reads what the app itself goes by, so the switch shows the setting in force, also when
  // something else has set it.
  get: () => selectAppConfig(store.getState()).flowConfig.enableFinanceInvoicePdf,
  set(enableFinanceInvoicePdf) {
    // Holds nothing but the one flag, at its place in the config. It is merged into the present
    // text because setting it alone would replace every other setting under this key; {} is the
    // fallback for text that doesn't parse.
    const layer = { default: { default: { flowConfig: { enableFinanceInvoicePdf } } } };
    setRemoteValue(
      CONFIG,
      JSON.stringify(deepNestedMerge(safeJsonParse(remoteConfig.getText(CONFIG), {}), layer)),
    );
  },
});

/** Tips, questions, the rides list with its details, invoices and refunds. */
export const afterRideMock: MockFeature = {
  routes: [bookingListRoute, ...moneyRoutes, ...documentRoutes, ...questionRoutes],
  panel: {
    subject: 'Ride',
    sections: {
      'Tips and questions': [
        paysByCard,
        refusesNext,
        asksQuestions,
        readout(() => [
          `Tips for this ride: ${tipsOf().join(', ') || 'none'}`,
          ...questionResponses
            .get()
            .list.slice(-3)
            .map(({ questionKey, status }) => `${questionKey}: ${status}`),
        ]),
      ],
      'My rides and invoices': [
        pastRidesKind,
        financeInvoices,
        pdfFault,
        readout(() => mailedInvoices.get().list.map(mail => `Invoices mailed: ${mail}`)),
      ],
    },
  },
  stories: [
    {
      id: 'ride-questions',
      title: 'Questions and a tip during a ride',
      hint: 'After the popups, more wait in the sheet',
      // Questions are switched on before the ride exists, and the ride then starts in progress and
      // paid by card, so the story needs no steps through search and pickup.
      prepare() {
        asksQuestions.set(true);
        startMockRide('RIDE_IN_PROGRESS', { paymentInstrument: CARD });
      },
    },
    ...historyStories,
  ],
  controls: { tipsOf, questionResponses: () => questionResponses.get().list },
};
