import { createSelector } from '@reduxjs/toolkit';
import type { AppState } from '@/app/store/store';
import type { ServiceEntry } from '@/config/remote-defaults/screens/services';
import { selectAppConfig, selectBoatingPlaceConfig, selectCityConfig } from '@/config/selectors';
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

/**
 * A city without a boating place shows no boats, and an edition without tickets for shuttles no shuttles. An
 * entry without a tag leads nowhere.
 */
const offeredServices = (
  services: readonly ServiceEntry[],
  boatingPlaceId: string | null,
  hasShuttles: boolean,
) =>
  services.filter(
    ({ serviceTag }) =>
      typeof serviceTag === 'string' &&
      (serviceTag !== 'BOATING' || boatingPlaceId !== null) &&
      (serviceTag !== 'SHUTTLE' || hasShuttles),
  );

const selectBoatingPlaceId = (state: AppState) => selectBoatingPlaceConfig(state).boatingPlaceId;
const selectHasShuttles = (state: AppState) => selectAppConfig(state).flowConfig.shuttleTicketUIV2;

/** Those on the home screen. */
export const selectServices = createSelector(
  [
    (state: AppState) => selectCityConfig(state, 'enabled_services_v3').services,
    selectBoatingPlaceId,
    selectHasShuttles,
  ],
  offeredServices,
);

/** Those of the Services tab. */
export const selectTransitServices = createSelector(
  [
    (state: AppState) => selectCityConfig(state, 'enabled_services_v2'),
    selectBoatingPlaceId,
    selectHasShuttles,
  ],
  offeredServices,
);
