/*
 * Maps the service tags of the city's configuration to what a card shows and does. Bus, metro and
 * train take their picture and booking from `transitModes` through `travelBy`, while the others
 * start a home action or open a web page. A tag that isn't here, or stands for undefined, gets no
 * card in ServicesTab.
 */
import { logEvent } from '@/app/analytics/log-event';
import { navigate } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { PUJA_PANDALS_URL } from '@/config/shared-constants';
import type { AnyTextKey } from '@/i18n/translate';
import { buildSetting } from '@/platform/settings/build-settings';
import { modeTexts } from '@/transit/modes/mode-texts';
import type { VehicleType } from '@/transit/modes/modes';
import { triggerHomeAction } from '../actions/home-actions';
import { goToSingleModeBooking, type TransitModeName, transitModes } from '../modes/transit-modes';
import { serviceTexts } from '../services/service-texts';
import { servicesTexts } from './services-texts';

interface ServiceItem {
  titleKey: AnyTextKey;
  imgSrc: string;
  /**
   * Gives way to the distance: a card with both shows this only until a nearest stop is known.
   */
  subtitleKey?: AnyTextKey;
  /** Its nearest stop is told in place of a subtitle. */
  vehicleType?: VehicleType;
  onPress(): void;
}

/** One of the ways of travelling that all homes offer. */
const travelBy = (
  name: TransitModeName,
  vehicleType: ServiceItem['vehicleType'],
  event: Parameters<typeof logEvent>[0],
  titleKey: AnyTextKey = transitModes[name].labelKey,
): ServiceItem => ({
  titleKey,
  imgSrc: transitModes[name].picture,
  vehicleType,
  onPress() {
    logEvent(event);
    goToSingleModeBooking(name);
  },
});

/**
 * Used only if the build has a setting for the page's address. Otherwise its entry in the table is
 * undefined.
 */
const pandals: ServiceItem = {
  titleKey: servicesTexts.DiscoverPandals,
  imgSrc: 'zv_ic_durgapuja',
  onPress() {
    // Read at the press and without a hook, since this object is made once, outside any component.
    // Without a position, both values go on to the address as undefined.
    const { latitude, longitude } = store.getState().session.currentLocationCoords?.coords ?? {};
    navigate('webView', { url: PUJA_PANDALS_URL(latitude, longitude) });
  },
};

/**
 * Three tags share it: BUS and BUS_V2 have this very object, BUS_HYBRID a copy with a subtitle. A
 * change here reaches all three.
 */
const bus = travelBy('BusTickets', 'BUS', 'USER_CLICKED_SERVICES_BUS');

/** What the Services tab shows for a service of the city's configuration. It leaves out all others. */
export const serviceItems: Partial<Record<string, ServiceItem>> = {
  BUS: bus,
  BUS_V2: bus,
  METRO_V2: travelBy('Metro', 'METRO', 'USER_CLICKED_SERVICES_METRO'),
  SUBWAY: travelBy('Train', 'SUBWAY', 'USER_CLICKED_SERVICES_SUBWAY', modeTexts.SubUrban),
  SHUTTLE: {
    titleKey: serviceTexts.ServiceShuttle,
    imgSrc: 'shuttle_bus',
    // `void` drops what the action returns, as nothing here waits for it.
    onPress: () => void triggerHomeAction('showPremiumShuttlePopup', {}),
  },
  BOATING: {
    titleKey: servicesTexts.Boating,
    imgSrc: 'zv_ic_boating_icon',
    onPress: () => void triggerHomeAction('openBoating', {}),
  },
  AMBULANCE_SERVICE: {
    titleKey: servicesTexts.Ambulance,
    imgSrc: 'zv_ic_ambulance',
    // Leads to the stage named 'Search'; `source` tells that the rider came from this card.
    onPress: () =>
      void triggerHomeAction('navigateToStage', { actionData: 'Search', source: 'AMBULANCE_SERVICE' }),
  },
  DURGA_PUJO: buildSetting('PUJA_PANDALS_URL') ? pandals : undefined,
  BUS_HYBRID: { ...bus, subtitleKey: servicesTexts.TrackAndBookYourBusRides },
};
