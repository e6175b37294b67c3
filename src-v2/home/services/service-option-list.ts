import type { AppState } from '@/app/store/store';
import type { ServiceEntry } from '@/config/remote-defaults/screens/services';
import { selectCityConfig } from '@/config/selectors';
import type { ServiceOptionCardProps } from './ServiceOptionCard';

export type ServiceCard = ServiceOptionCardProps & { index: number };

/** The city's services as cards. */
export const serviceOptionList = (services: readonly ServiceEntry[]): ServiceCard[] =>
  services.map((service, index) => ({
    ...service,
    index,
    testID: `home_service_${service.serviceTag.toLowerCase()}`,
    eventName: 'home_service_card',
    eventProps: { service: service.serviceTag, index },
  }));

export const selectServices = (state: AppState) => selectCityConfig(state, 'enabled_services_v3').services;
