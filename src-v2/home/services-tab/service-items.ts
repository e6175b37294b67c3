import { logEvent } from '@/app/analytics/log-event';
import { navigate } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { PUJA_PANDALS_URL } from '@/config/shared-constants';
import type { AnyTextKey } from '@/i18n/translate';
import { modeTexts } from '@/transit/modes/mode-texts';
import { ticketTexts } from '@/transit/tickets/ticket-texts';
import { triggerHomeAction } from '../actions/home-actions';
import { openSingleMode } from '../actions/open-single-mode';
import { servicesTexts } from './services-texts';

interface ServiceItem {
  titleKey: AnyTextKey;
  imgSrc: string;
  subtitleKey?: AnyTextKey;
  /** Its nearest stop is told in place of a subtitle. */
  vehicleType?: 'BUS' | 'METRO' | 'SUBWAY';
  onPress(): void;
}

const bus: ServiceItem = {
  titleKey: modeTexts.Bus,
  imgSrc: 'bus_transit',
  vehicleType: 'BUS',
  onPress() {
    logEvent('USER_CLICKED_SERVICES_BUS');
    openSingleMode('Bus');
  },
};

/** What the Services tab shows for a service of the city's configuration. It leaves out all others. */
export const serviceItems: Partial<Record<string, ServiceItem>> = {
  BUS: bus,
  BUS_V2: bus,
  METRO_V2: {
    titleKey: modeTexts.Metro,
    imgSrc: 'metro_transit',
    vehicleType: 'METRO',
    onPress() {
      logEvent('USER_CLICKED_SERVICES_METRO');
      openSingleMode('Metro');
    },
  },
  SUBWAY: {
    titleKey: ticketTexts.SubUrban,
    imgSrc: 'suburban_transit',
    vehicleType: 'SUBWAY',
    onPress() {
      logEvent('USER_CLICKED_SERVICES_SUBWAY');
      openSingleMode('Train');
    },
  },
  BOATING: {
    titleKey: servicesTexts.Boating,
    imgSrc: 'zv_ic_boating_icon',
    onPress: () => void triggerHomeAction('openBoating', {}),
  },
  AMBULANCE_SERVICE: {
    titleKey: servicesTexts.Ambulance,
    imgSrc: 'zv_ic_ambulance',
    onPress: () =>
      void triggerHomeAction('navigateToStage', { actionData: 'Search', source: 'AMBULANCE_SERVICE' }),
  },
  DURGA_PUJO: {
    titleKey: servicesTexts.DiscoverPandals,
    imgSrc: 'zv_ic_durgapuja',
    onPress() {
      const { latitude, longitude } = store.getState().session.currentLocationCoords?.coords ?? {};
      navigate('webView', { url: PUJA_PANDALS_URL(latitude, longitude) });
    },
  },
  BUS_HYBRID: {
    titleKey: modeTexts.Bus,
    imgSrc: 'bus_transit',
    subtitleKey: servicesTexts.TrackAndBookYourBusRides,
    onPress: () =>
      void triggerHomeAction('navigateToScreen', {
        actionData: {
          navigator: 'homeTab',
          screen: 'baseHybridFlow',
          params: { viewParam: 'bt', sharedPrefValues: {} },
        },
      }),
  },
};
