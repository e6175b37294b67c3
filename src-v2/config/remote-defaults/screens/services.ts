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

const services: ServiceEntry[] = [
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
];

export const defaultEnabledServices = everyCity(services.map(({ serviceTag }) => serviceTag));
export const defaultEnabledServicesV2 = everyCity(services);
export const defaultEnabledServicesV3 = everyCity({ services });

/** Pictures and animations that replace packaged ones, by asset name. */
export const defaultDynamicAssets = everyCity<Record<string, string>>({});
