/*
 * Declares the payment screens, with their navigators and parameters; each screen's module is
 * imported only when its `load` runs.
 */
import { record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { declareScreens } from '@/app/routes/declare-screens';

/**
 * Adds to the app-wide list of screens, so the names must match the keys declared below.
 * `undefined` marks a screen that takes no parameters.
 */
declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    showPaymentScreen: undefined;
    paymentManagement: undefined;
    favouritesScreen: undefined;
    /** A section of the payment SDK: "bt" for bus tickets, "mt" for metro tickets and the like. */
    baseHybridFlow: { viewParam: string };
  }
}

/**
 * Shared by two screens, which therefore show the same component.
 */
const loadSection = async () => (await import('./hosted/VantaView')).VantaView;

export const paymentScreens = declareScreens({
  showPaymentScreen: {
    navigator: 'HomeTab',
    load: async () => (await import('./cards/PaymentMethodsScreen')).PaymentMethodsScreen,
  },
  paymentManagement: {
    navigator: 'ProfileTab',
    load: async () => (await import('./hosted/PaymentManagement')).PaymentManagement,
  },
  favouritesScreen: { navigator: 'HomeTab', load: loadSection },
  baseHybridFlow: {
    navigator: 'HomeTab',
    load: loadSection,
    options: { animation: 'slide_from_right' },
    outsideParams: record({ viewParam: text }),
  },
});
