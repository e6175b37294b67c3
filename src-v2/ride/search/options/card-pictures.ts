/*
 * Chooses what a card shows: a picture that the app draws, found by name, or else the backend's
 * own. Cards for groups are settled first, by their service tier name, and single options go
 * through their names down to a sedan.
 */
import { type DrawnPictureName, findDrawnPicture } from '@/design/pictures/drawn-picture-names';
import type { PricingItem } from '../pricing/pricing-item';
import { AMBULANCE_SERVICE, BOOK_ANY, isAmbulance, isWomenDriverTier } from './service-tiers';

const autos = ['AUTO_RICKSHAW', 'EV_AUTO_RICKSHAW'];
const bikes = ['BIKE', 'BIKE_DELIVERY'];

/** The picture of a card that stands for several vehicles. */
export function getBookAnyImage(items: readonly PricingItem[]): DrawnPictureName {
  const hasAny = (tiers: readonly string[]) =>
    items.some(({ serviceTierType }) => tiers.includes(serviceTierType ?? ''));
  // The first match decides: a group with an auto and a bike gives 'anyVehicle', and bikes count
  // only when there is neither ambulance nor auto.
  if (items.some(isAmbulance)) return 'ambulance';
  if (hasAny(autos)) return 'anyVehicle';
  return hasAny(bikes) ? 'bikeOrSedan' : 'hatchbackOrSedan';
}

export function pictureOf(card: PricingItem, bookAny: readonly PricingItem[]): DrawnPictureName {
  if (card.serviceTierName === BOOK_ANY) return getBookAnyImage(bookAny);
  if (card.serviceTierName === AMBULANCE_SERVICE) return 'ambulance';
  if (isWomenDriverTier(card)) return 'pinkAuto';
  // The first name with a drawing wins. If only the tier type has one, this gives its drawing,
  // while `pictureUrlOf` still gives the icon's address.
  const names = [card.vehicleIconUrl, card.serviceTierType, card.vehicleVariant];
  return names.map(name => name && findDrawnPicture(name)).find(Boolean) || 'sedan';
}

/** The backend's picture of an option, unless the app draws that one itself. */
export const pictureUrlOf = ({ vehicleIconUrl: url }: PricingItem) =>
  url && !findDrawnPicture(url) ? url : undefined;
