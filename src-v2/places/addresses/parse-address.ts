import type { AddressResp } from '@/api/entities/places/place-search';
import type { LocationAddress } from '@/app/session/places';
import { componentName, walkAreaTiers } from './address-components';
import { stripPlusCode } from './plus-codes';

/**
 * Reads an address by the places of its parts, counted from its end: country,
 * state, city, area, street, building.
 */
export function getAddressFromComponentsV1(
  formattedAddress: string,
  placeId?: string,
  components?: readonly AddressResp[],
): LocationAddress {
  const parts = stripPlusCode(formattedAddress).split(', ');
  const count = parts.length;
  const fromEnd = (position: number) => parts[count - position];
  const [areaPart, street, building] = [fromEnd(4), fromEnd(5), fromEnd(6)];

  let door: string | undefined;
  if (count === 7) door = parts[0];
  else if (count > 7) door = `${parts[0]}, ${parts[1]}`;

  return {
    area: componentName(components, 'sublocality') ?? areaPart,
    areaCode: componentName(components, 'postal_code') ?? '',
    building,
    city: fromEnd(3),
    country: fromEnd(1),
    state: fromEnd(2),
    door,
    street,
    ward: wardOf(areaPart, street, building),
    title: '',
    placeId,
    extras: '',
    instructions: '',
  };
}

/** The backend knows wards in exactly this form, with its closing commas. */
function wardOf(area?: string, street?: string, building?: string) {
  const [areaPart, streetPart] = [area, street].map(part => (part?.trim() ? `${part}, ` : ''));
  if (!areaPart) return streetPart || building;
  return streetPart ? areaPart + streetPart + (building?.trim() ? building : '') : areaPart.trim();
}

/** Reads an address by what its components say they are; what they leave open comes from the text. */
export function getAddressFromComponents(
  formattedAddress: string | undefined,
  placeId?: string,
  components?: readonly AddressResp[],
  heading?: string,
): LocationAddress {
  const byPosition = getAddressFromComponentsV1(formattedAddress ?? '', placeId, components);
  if (!components?.length) return { ...byPosition, title: heading ?? '' };
  const named = (...types: string[]) => componentName(components, ...types);
  return {
    ...byPosition,
    door: named('street_number', 'subpremise') ?? byPosition.door,
    building: named('premise', 'landmark') ?? byPosition.building,
    street: named('route') ?? byPosition.street,
    area: walkAreaTiers(components) || byPosition.area,
    city: named('locality', 'administrative_area_level_3') ?? byPosition.city,
    state: named('administrative_area_level_1') ?? byPosition.state,
    country: named('country') ?? byPosition.country,
    title: heading ?? '',
  };
}
