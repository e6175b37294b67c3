import { everyCity } from '../cities';
import type { BannerAction } from './home-sections';

/** A card of the services grid. */
export interface ServiceEntry {
  label: string;
  description?: string;
  imgSrc: string;
  serviceTag: string;
  tagConfig?: {
    type: 'text' | 'image' | 'lottie';
    text?: string;
    bgColor?: string;
    textColor?: string;
    url?: string;
  };
  onClick?: BannerAction;
}

const openScreen = (screen: string): BannerAction => ({
  actionName: 'navigateToScreen',
  actionData: { navigator: 'root', screen },
});

const rides: ServiceEntry[] = [
  {
    label: 'Ride',
    imgSrc: 'zv_ic_service_instant',
    serviceTag: 'INSTANT',
    onClick: { actionName: 'navigateToStage', actionData: 'Search' },
  },
  {
    label: 'Transit',
    imgSrc: 'zv_ic_service_transit',
    serviceTag: 'VELKATRANSIT',
    onClick: { actionName: 'showVelkaTransitPopup' },
  },
  {
    label: 'Rental',
    imgSrc: 'zv_ic_service_rental',
    serviceTag: 'RENTAL',
    onClick: { actionName: 'navigateTo', actionData: 'extendedBookingNavigator' },
  },
];

const busTimes: ServiceEntry = {
  label: 'Bus times',
  imgSrc: 'zv_ic_service_bus',
  serviceTag: 'BUS',
  onClick: openScreen('busStopRouteTracking'),
};

/** Shown only in editions that sell seats in shuttles. */
const shuttle: ServiceEntry = {
  label: 'Shuttle',
  imgSrc: 'zv_ic_service_shuttle',
  serviceTag: 'SHUTTLE',
  onClick: { actionName: 'showPremiumShuttlePopup' },
};

/** Cards of the home's grid. */
const services = { services: rides };
const servicesWithBuses = { services: [...rides, busTimes, shuttle] };
export const defaultEnabledServicesV3 = everyCity(services, {
  bangalore: servicesWithBuses,
  chennai: servicesWithBuses,
  kolkata: servicesWithBuses,
});

/** Entries that are no more than a tag: the Services tab has a name and a picture for each of these. */
const tagged = (...tags: string[]): ServiceEntry[] =>
  tags.map(serviceTag => ({ label: serviceTag, imgSrc: '', serviceTag }));

const byBusAndTrain = tagged('BUS_V2', 'METRO_V2', 'SUBWAY', 'SHUTTLE');
export const defaultEnabledServicesV2 = everyCity(tagged('BUS_V2'), {
  bangalore: byBusAndTrain,
  chennai: byBusAndTrain,
  kolkata: byBusAndTrain,
});

export const defaultEnabledServices = everyCity(rides.map(({ serviceTag }) => serviceTag));

/** Pictures and animations by asset name. Nothing reads them. */
export const defaultDynamicAssets = everyCity<Record<string, string>>({});
