import type { MultimodalTravelMode } from '@/api/enums/api-enums';
import { APP_CONFIG } from '@/config/running-edition';
import type { ModeGlyph } from '@/design/icons/mode-glyphs';
import type { DrawnPictureName } from '@/design/pictures/drawn-picture-names';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { modeTexts } from './mode-texts';

/** How the screens call a way of travelling. */
export type TransitType = 'walk' | 'bus' | 'metro' | 'metroNoleaf' | 'train' | 'auto' | 'taxi' | 'bike';
/** How stations, routes and tickets call it. */
export type VehicleType = 'BUS' | 'METRO' | 'SUBWAY';
/** How a journey under way calls it. */
export type TransitMode = VehicleType | 'WALK' | 'TAXI' | 'AUTO' | 'BIKE';

/** The ways of travelling with stops, a timetable and tickets, in the order in which they are offered. */
export const PUBLIC_TYPES = ['bus', 'metro', 'train'] as const satisfies TransitType[];
export type PublicType = (typeof PUBLIC_TYPES)[number];

/** What only these have. */
interface PublicTraits {
  vehicleType: VehicleType;
  isOnRails: boolean;
  /** The rider shows a code at the station's gates, also on the way out. */
  hasGates: boolean;
  /** Its line's name says enough: "Purple Line", but "bus 335E". */
  isCalledByLine: boolean;
  /** Its name on the payment page, and for the strip of its stops. */
  englishName: 'Bus' | 'Metro' | 'Train';
  /** Its name within a sentence about tickets. */
  word: DefinedTextKey;
  /** How a discount names its ticket. */
  discountLabel: DefinedTextKey;
  /** The edition's titles of its ticket. */
  ticketTitles: 'busTicketText' | 'metroTicketText' | 'subwayTicketText';
  /** Its name on a ticket, unless that tells the vehicle's number. */
  nameOnTicket?: DefinedTextKey;
  /** "Metro station", and "station" within a sentence. */
  stopLabel: DefinedTextKey;
  stopWord: DefinedTextKey;
  /** How the search's filter calls its stops. */
  stopFilter: 'Bus Stops' | 'Metro Stations' | 'Suburban Stations';
  /** Marks its stops near the rider on the map. */
  nearbyPin: 'BusStopNearby' | 'MetroNearby';
  /** The vehicle from the side. */
  picture: DrawnPictureName;
}

export interface Mode extends Partial<PublicTraits> {
  /** How the backend's journeys call it. */
  travelMode: MultimodalTravelMode;
  liveMode: TransitMode;
  /** The name that riders read, which is also its text key. */
  label: DefinedTextKey;
  glyph: ModeGlyph;
  /** The tile behind the glyph, and the glyph on it. */
  background: string;
  color: string;
  /** Its line on the map, unless the line has a colour of its own. */
  stroke: string;
}

type PublicMode = Mode & PublicTraits;

const hailed = { travelMode: 'Taxi', background: '#E1D4F8', color: '#44178F', stroke: '#6B35C9' } as const;

const metro: PublicMode = {
  travelMode: 'Metro',
  vehicleType: 'METRO',
  liveMode: 'METRO',
  isOnRails: true,
  hasGates: true,
  isCalledByLine: true,
  label: modeTexts.Metro,
  englishName: 'Metro',
  word: modeTexts.metro,
  discountLabel: modeTexts.MetroTicketWord,
  ticketTitles: 'metroTicketText',
  nameOnTicket: modeTexts.Metro,
  stopLabel: modeTexts.MetroStation,
  stopWord: modeTexts.station,
  stopFilter: 'Metro Stations',
  nearbyPin: 'MetroNearby',
  picture: 'metro',
  glyph: 'metro',
  background: '#CCE6F6',
  color: '#1F2D3D',
  stroke: '#016ACD',
};

/** Every way of travelling under all its names. Where a name fits several rows, the first one answers. */
export const MODES: Record<Exclude<TransitType, PublicType>, Mode> & Record<PublicType, PublicMode> = {
  walk: {
    travelMode: 'Walk',
    liveMode: 'WALK',
    label: modeTexts.Walk,
    glyph: 'walk',
    background: '#828386',
    color: '#FFFFFF',
    stroke: '#656565',
  },
  bus: {
    travelMode: 'Bus',
    vehicleType: 'BUS',
    liveMode: 'BUS',
    isOnRails: false,
    hasGates: false,
    isCalledByLine: false,
    label: modeTexts.Bus,
    englishName: 'Bus',
    word: modeTexts.bus,
    discountLabel: modeTexts.BusTicketWord,
    ticketTitles: 'busTicketText',
    stopLabel: modeTexts.BusStop,
    stopWord: modeTexts.Stops,
    stopFilter: 'Bus Stops',
    nearbyPin: 'BusStopNearby',
    picture: 'bus',
    glyph: 'bus',
    background: '#FFE58D',
    color: '#470F2D',
    stroke: '#E08A00',
  },
  metro,
  metroNoleaf: { ...metro, background: '#2C6ED4', color: '#656565' },
  train: {
    travelMode: 'Subway',
    vehicleType: 'SUBWAY',
    liveMode: 'SUBWAY',
    isOnRails: true,
    hasGates: false,
    isCalledByLine: false,
    label: modeTexts.Train,
    englishName: 'Train',
    word: modeTexts.suburban,
    discountLabel: modeTexts.TrainTicketWord,
    ticketTitles: 'subwayTicketText',
    nameOnTicket: modeTexts.SubUrban,
    stopLabel: modeTexts.SuburbanStation,
    stopWord: modeTexts.station,
    stopFilter: 'Suburban Stations',
    nearbyPin: 'BusStopNearby',
    picture: 'suburbanTrain',
    glyph: 'train',
    background: '#C6E4B7',
    color: '#17402F',
    stroke: '#2F7D4F',
  },
  taxi: { ...hailed, liveMode: 'TAXI', label: modeTexts.Taxi, glyph: 'car' },
  auto: { ...hailed, liveMode: 'AUTO', label: modeTexts.Auto, glyph: 'auto' },
  bike: { ...hailed, liveMode: 'BIKE', label: modeTexts.Bike, glyph: 'bike' },
};

const types = Object.keys(MODES) as TransitType[];

function typeWith(field: 'travelMode' | 'liveMode', name: string | undefined) {
  return name ? types.find(type => MODES[type][field] === name) : undefined;
}
const rowOf = (type: TransitType | undefined) => type && MODES[type];

export const modeOfTravel = (travelMode: string | undefined) => rowOf(typeWith('travelMode', travelMode));
export const typeOfLiveMode = (liveMode: string | undefined) => typeWith('liveMode', liveMode);
/** Also by the name that the backend's journeys use: "Subway" is "SUBWAY". */
export function typeOfVehicle(vehicleType: string | undefined) {
  const name = vehicleType?.toUpperCase();
  return PUBLIC_TYPES.find(type => MODES[type].vehicleType === name);
}
export function modeOfVehicle(vehicleType: string | undefined) {
  const type = typeOfVehicle(vehicleType);
  return type && MODES[type];
}

export const isOnRails = ({ vehicleType }: { vehicleType?: string }) =>
  !!modeOfVehicle(vehicleType)?.isOnRails;

/** What a ride is called and drawn as until its vehicle is chosen. Only India has autos. */
const usualRide = () => (APP_CONFIG.value.flowConfig.defaultCountry === 'IN' ? 'auto' : 'taxi');

/** A taxi leg is drawn as the vehicle that its tier names. */
export function mapModeToTransitType(travelMode: string, serviceTierName?: string): TransitType {
  if (travelMode !== 'Taxi') return typeWith('travelMode', travelMode) ?? 'bus';
  const tier = serviceTierName?.toLowerCase();
  if (!tier) return usualRide();
  if (tier.includes('auto')) return 'auto';
  return tier.includes('bike') ? 'bike' : 'taxi';
}

export const getTransitType = (travelMode: string) => mapModeToTransitType(travelMode);

export const getUIDisplayTravelMode = (travelMode: string | undefined) => modeOfTravel(travelMode)?.label;

export const getMmStrokeColor = (travelMode: string) => MODES[mapModeToTransitType(travelMode)].stroke;

/** A glyph's colour: its mode's own, or grey, except for the walker on its dark tile. */
export function getIconColorFromType(type: TransitType, variant?: 'alternate' | 'alternate-colored') {
  const hasOwnColor = variant === 'alternate-colored' || (variant === 'alternate' && type === 'walk');
  return hasOwnColor ? MODES[type].color : '#656565';
}

export function checkTaxiLeg(liveMode: TransitMode | undefined, includeWalk = false) {
  const travelMode = rowOf(typeOfLiveMode(liveMode))?.travelMode;
  return travelMode === 'Taxi' || (includeWalk && travelMode === 'Walk');
}
