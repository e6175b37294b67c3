/*
 * Turns the lines of the mock transit network into the routes that the journey simulation offers,
 * and holds the names, icons and colours of its modes. The network is loaded anew through its own
 * loader at each call, and the routes come without any status, which the slice adds later.
 */
import { callOf, type Stop } from '../mock-backend/transit/network/network';
import { loadNetwork } from '../mock-backend/transit/world';
import type { MockLocation, MockRoute, TransportMode } from './journey-simulation-slice';

interface TransportModeConfig {
  name: string;
  icon: 'metro' | 'bus' | 'train';
}

export const transportModeConfigs: Record<TransportMode, TransportModeConfig> = {
  METRO: { name: 'Metro', icon: 'metro' },
  BUS: { name: 'Bus', icon: 'bus' },
  SUBURBAN_TRAIN: { name: 'Suburban train', icon: 'train' },
};

export interface ModeColors {
  primary: string;
  background: string;
  accent: string;
}

const MODE_COLORS: Record<TransportMode, ModeColors> = {
  METRO: { primary: '#3b82f6', background: '#eff6ff', accent: '#dbeafe' },
  BUS: { primary: '#f59e0b', background: '#fffbeb', accent: '#fef3c7' },
  SUBURBAN_TRAIN: { primary: '#10b981', background: '#f0fdf4', accent: '#bbf7d0' },
};
/**
 * The fallback serves a mode that is outside the type at run time.
 */
export const getModeColors = (mode: TransportMode) => MODE_COLORS[mode] ?? MODE_COLORS.METRO;

const locationOf = ({ name, lat, lon }: Stop): MockLocation => ({
  name,
  type: 'STATION',
  coordinates: { lat, lon },
});

/** The lines of the transit world, in both directions. */
export async function mockRoutes(): Promise<MockRoute[]> {
  // SUBWAY becomes SUBURBAN_TRAIN, and other vehicle types keep their names. The time comes from
  // the seconds at call -1, the destination, rounded to whole minutes: 1,530 seconds are 25.5
  // minutes and give 26.
  return (await loadNetwork()).routes.map(route => ({
    mode: route.vehicleType === 'SUBWAY' ? 'SUBURBAN_TRAIN' : route.vehicleType,
    name: route.shortName,
    source: locationOf(callOf(route, 0).stop),
    destination: locationOf(callOf(route, -1).stop),
    locations: route.calls.map(({ stop }) => locationOf(stop)),
    estimatedTime: Math.round(callOf(route, -1).seconds / 60),
  }));
}
