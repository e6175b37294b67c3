/*
 * Derives from a backend leg the names, gates, positions and modes that a live leg is described
 * with. The functions keep no state and can be called in any order. Those for the ends of a leg
 * come in pairs, one for the origin and one for the destination, and share `nameAt` and `pointAt`.
 * Their optional `gates` leg supplies the gate on the outer side of the ride, while `leg` supplies
 * the other.
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import type { LatLong } from '@/app/session/places';
import { isPrebookedBusTier } from '../../../buses/premium/premium-routes';
import type { UserState } from '../../../journey/live-leg';
import { legEnds, legLines } from '../../../legs/leg-ends';
import { getTransitLocation } from '../../../legs/leg-places';
import { getTrackingStatusForLeg } from '../../../legs/leg-status';
import { metroLineName } from '../../../modes/line-names';
import { MODES, mapModeToTransitType, type TransitMode } from '../../../modes/modes';

/**
 * Starts at the first letter, not the first character, so "(EAST)" becomes "(East)". The rest goes
 * to small letters, which would make "MG" into "Mg".
 */
const capitalizeWord = (word: string) =>
  word.replace(/([a-z])(.*)/i, (_, first: string, rest: string) => first.toUpperCase() + rest.toLowerCase());

export const capitalize = (text: string | undefined) =>
  text ? text.split(' ').map(capitalizeWord).join(' ') : undefined;

/**
 * Capitalises each word of a name that is all in capitals or
 * all in small letters. Mixed ones, such as "MG Road", stay.
 */
export const readable = (name: string | undefined) =>
  name && /[a-z]/.test(name) && /[A-Z]/.test(name) ? name : capitalize(name);

/** "2-towards airport" reads "Gate 2 (Towards Airport)". */
export function formatGateDescription(gate: string | undefined) {
  if (!gate) return undefined;
  const [name = '', side] = gate.split('-');
  // A gate without a side is returned as it came: "2" stays "2", with no "Gate" before it.
  if (!side) return name;
  return `${name.startsWith('Gate') ? '' : 'Gate '}${name} (${capitalize(side)})`;
}

/**
 * Reads back what `formatGateDescription` writes: "Gate 2 (Towards Airport)" gives "2" and
 * "Towards Airport", and a plain "2" gives a number without a side. Text after the closing bracket
 * matches nothing, which leaves both undefined.
 */
export function parseExitGate(gate: string | undefined): { gateNo?: string; gateSide?: string } {
  const [, gateNo, gateSide] = /^(?:Gate\s*)?([^(]*?)\s*(?:\((.*)\))?$/.exec(gate ?? '') ?? [];
  return { gateNo: gateNo || undefined, gateSide };
}

const nameAt = (leg: LegInfo, end: 'origin' | 'destination') =>
  readable(getTransitLocation(leg, end === 'origin') || undefined);

/**
 * At the origin the gate to enter by comes from `gates`, and is undefined without it. At the
 * destination the two swap roles.
 */
export const extractOriginName = (leg: LegInfo, gates?: LegInfo) => ({
  entryGate: formatGateDescription(gates?.entrance?.streetName),
  exitGate: formatGateDescription(leg.exit?.streetName),
  stationName: nameAt(leg, 'origin'),
});

export const extractDestinationName = (leg: LegInfo, gates?: LegInfo) => ({
  entryGate: formatGateDescription(leg.entrance?.streetName),
  exitGate: formatGateDescription(gates?.exit?.streetName),
  stationName: nameAt(leg, 'destination'),
});

function pointAt(
  leg: LegInfo,
  end: 'origin' | 'destination',
  given: Partial<LatLong> = {},
  own: Partial<LatLong> = {},
): LatLong {
  // A given position counts when it has both coordinates. The test is against undefined, so a
  // coordinate of 0 is kept, while a latitude alone is passed over.
  if (given.lat !== undefined && given.lon !== undefined) return { lat: given.lat, lon: given.lon };
  const { point = { lat: 0, lon: 0 }, place } = legEnds(leg)[end] ?? {};
  // If the end has a place, each coordinate of `own` takes precedence by itself, and the end's
  // point fills in one that is missing. Without a place, `own` is ignored.
  return place ? { lat: own.lat ?? point.lat, lon: own.lon ?? point.lon } : point;
}

export const extractOriginLatLong = (leg: LegInfo, gates?: LegInfo) =>
  pointAt(leg, 'origin', gates?.entrance, leg.exit);
export const extractDestinationLatLong = (leg: LegInfo, gates?: LegInfo) =>
  pointAt(leg, 'destination', gates?.exit, leg.entrance);

export function extractVehicleName(leg: LegInfo) {
  const info = leg.legExtraInfo;
  const line = legLines(leg)?.[0];
  switch (info.tag) {
    case 'Bus': {
      const { routeName, busTagNumber, selectedServiceTier } = info.contents;
      // The tag number is added for prebooked tiers, and needs a route name as well: "500A" with
      // tag 12 reads "500A (12)". Otherwise the route name stands alone, or undefined if there is
      // none.
      const isTagged = isPrebookedBusTier(selectedServiceTier?.serviceTierType) && busTagNumber && routeName;
      return isTagged ? `${routeName} (${busTagNumber})` : routeName;
    }
    case 'Subway':
      return line?.trainNumber;
    case 'Metro':
      return line?.lineColor && metroLineName(line.lineColor);
    case 'Taxi':
      // A taxi without a number yet gives an empty string, where an unknown kind of leg gives
      // undefined.
      return info.contents.vehicleNumber?.toUpperCase() ?? '';
    default:
      return undefined;
  }
}

/**
 * An empty tier name falls back to 'taxi' just as a missing one does.
 */
export const mapTravelModeToTransitMode = (travelMode: string, tierName?: string): TransitMode =>
  MODES[mapModeToTransitType(travelMode, tierName || 'taxi')].liveMode;

/**
 * A missing leg, or a status not named here, counts as waiting. Finishing still counts as being in
 * the vehicle.
 */
export function mapBackendStatusToUserState(leg: LegInfo | undefined, mode?: TransitMode): UserState {
  if (mode === 'WALK') return 'WALK';
  const status = leg && getTrackingStatusForLeg(leg);
  if (status === 'Ongoing' || status === 'Finishing') return 'INVEHICLE';
  return status === 'ExitingStation' ? 'EXITSTATION' : 'WAITING';
}

const VEHICLE_WORDS: Partial<Record<TransitMode, 'auto' | 'bike' | 'cab'>> = {
  AUTO: 'auto',
  BIKE: 'bike',
  TAXI: 'cab',
};
export const mapTransitModeToAutoCab = (mode: TransitMode) => VEHICLE_WORDS[mode];

/**
 * Shared by the two functions below, so a tier added here changes both its image and its style.
 */
const DELUXE_TIERS = ['EXECUTIVE', 'SPECIAL', 'EXPRESS'];

/**
 * The mode is checked before the tier, so a tier makes no difference for trains and metros. A
 * missing or unlisted tier ends at the last image.
 */
export function getServiceTierImage(mode: TransitMode, tier = '') {
  if (mode === 'SUBWAY') return 'zv_ic_multimodal_train';
  if (mode === 'METRO') return 'zv_ic_multimodal_metro';
  if (tier === 'AC') return 'zv_ic_express_service';
  if (DELUXE_TIERS.includes(tier)) return 'zv_ic_deluxe_service';
  return tier === 'PREMIUM' ? 'zv_ic_premium_bus_side' : 'zv_ic_pink_bus';
}

/**
 * Compares in capitals, so "ac" gives false like "AC". A missing tier gives true.
 */
export const isFullAssetStyleTier = (tier = '') => !['AC', ...DELUXE_TIERS].includes(tier.toUpperCase());

/** @public No live screen asks for the whole journey yet. */
export const hasBusTicket = (legs: readonly LegInfo[]) =>
  legs.some(({ legExtraInfo: info }) => info.tag === 'Bus' && !!info.contents.tickets?.[0]);
