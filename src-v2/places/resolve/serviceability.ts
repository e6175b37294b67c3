import type { ServiceabilityRes } from '@/api/entities/places/serviceability';
import type { HotSpot, LocationObject, SpecialLocation } from '@/app/session/places';
import { dispatch } from '@/app/store/store';
import { placeApi } from '../place-endpoints';

export const ServiceabilityType = { Origin: 'Origin', Destination: 'Destination' } as const;
export type ServiceabilityType = keyof typeof ServiceabilityType;

const endpoints = {
  Origin: placeApi.endpoints.serviceabilityOriginPost,
  Destination: placeApi.endpoints.serviceabilityDestinationPost,
};

const mkCheckServiceableReq = (lat: number, lon: number) => ({ location: { lat, lon } });

/** Whether rides can start or end at a point, and what is special about it. */
export const fetchServiceability = (
  lat: number,
  lon: number,
  type: ServiceabilityType,
): Promise<ServiceabilityRes> =>
  dispatch(endpoints[type].initiate({ body: mkCheckServiceableReq(lat, lon) }, { track: false })).unwrap();

/** Some gates have the word in place of an address. */
const NO_ADDRESS = 'NULL';

/** The gates with what they may lack filled in. */
const getGatesInfo = ({ gatesInfo }: NonNullable<ServiceabilityRes['specialLocation']>) =>
  gatesInfo.map(gate => ({
    ...gate,
    address: gate.address && gate.address !== NO_ADDRESS ? gate.address : '',
    defaultDriverExtra: gate.defaultDriverExtra ?? 0,
  }));

export const getSpecialLocation = ({ specialLocation }: ServiceabilityRes): SpecialLocation | undefined =>
  specialLocation && { ...specialLocation, gatesInfo: getGatesInfo(specialLocation) };

/** What the answer says of a place. */
export const servedFields = (served: ServiceabilityRes) =>
  ({
    specialLocation: getSpecialLocation(served),
    serviceable: served.serviceable,
    serviceabilityCity: served.city,
    hotSpotInfo: served.hotSpotInfo as HotSpot[],
  }) satisfies LocationObject;
