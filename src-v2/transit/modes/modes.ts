import type { MultimodalTravelMode } from '@/api/enums/api-enums';
import { APP_CONFIG } from '@/config/running-edition';
import type { ModeGlyph } from '@/design/icons/mode-glyphs';
import type { TextKey } from '@/i18n/english';
import { modeTexts } from './mode-texts';

/** How the screens call a way of travelling. */
export type TransitType = 'walk' | 'bus' | 'metro' | 'metroNoleaf' | 'train' | 'auto' | 'taxi' | 'bike';
/** How stations, routes and tickets call it. */
export type VehicleType = 'BUS' | 'METRO' | 'SUBWAY';
/** How a journey under way calls it. */
export type TransitMode = VehicleType | 'WALK' | 'TAXI' | 'AUTO' | 'BIKE';

export interface Mode {
  /** How the backend's journeys call it. */
  travelMode: MultimodalTravelMode;
  vehicleType?: VehicleType;
  liveMode: TransitMode;
  /** The name that riders read, which is also its text key. */
  label: TextKey;
  /** Its name within a sentence about tickets. */
  word?: TextKey;
  /** How a discount and the payment page name its ticket. */
  discountLabel?: TextKey;
  productLabel?: string;
  glyph: ModeGlyph;
  /** The tile behind the glyph, and the glyph on it. */
  background: string;
  color: string;
  /** Its line on the map, unless the line has a colour of its own. */
  stroke: string;
}

const hailed = { travelMode: 'Taxi', background: '#E1D4F8', color: '#44178F', stroke: '#6B35C9' } as const;

const metro: Mode = {
  travelMode: 'Metro',
  vehicleType: 'METRO',
  liveMode: 'METRO',
  label: modeTexts.Metro,
  word: modeTexts.metro,
  discountLabel: modeTexts.MetroTicketWord,
  productLabel: 'Metro',
  glyph: 'metro',
  background: '#CCE6F6',
  color: '#1F2D3D',
  stroke: '#016ACD',
};

/** Every way of travelling under all its names. Where a name fits several rows, the first one answers. */
export const MODES: Record<TransitType, Mode> = {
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
    label: modeTexts.Bus,
    word: modeTexts.bus,
    discountLabel: modeTexts.BusTicketWord,
    productLabel: 'Bus',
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
    label: modeTexts.Train,
    word: modeTexts.suburban,
    discountLabel: modeTexts.TrainTicketWord,
    productLabel: 'Train',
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

function typeWith(field: 'travelMode' | 'vehicleType' | 'liveMode', name: string | undefined) {
  return name ? types.find(type => MODES[type][field] === name) : undefined;
}
const rowOf = (type: TransitType | undefined) => type && MODES[type];

export const modeOfTravel = (travelMode: string | undefined) => rowOf(typeWith('travelMode', travelMode));
export const typeOfLiveMode = (liveMode: string | undefined) => typeWith('liveMode', liveMode);
export const typeOfVehicle = (vehicleType: string | undefined) =>
  typeWith('vehicleType', vehicleType?.toUpperCase());
export const modeOfVehicle = (vehicleType: string | undefined) => rowOf(typeOfVehicle(vehicleType));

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
