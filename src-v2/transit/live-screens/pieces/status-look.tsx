/*
 * Decides how a step looks: the colour behind it and the icon on top. StatusTile settles the kind
 * first, then asks getColor for the ground and getIcon for the drawing, so both follow the same
 * kind and state. Colours and vehicle icons sit in tables keyed by state, where a state without an
 * entry falls back to the usual look.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Spinner } from '@/design/loading/Spinner';
import { readableOn } from '@/design/tokens/readable-on';
import type { JourneyState, StatusKind } from '../../live/engine/props/overview-props';
import { ModeIcon } from '../../modes/ModeIcon';
import { MODES, type TransitMode, typeOfLiveMode } from '../../modes/modes';

import {
  BikeIconJourney,
  BusIcon,
  BusIconMissed,
  BusIconWillBeMissed,
  MetroIcon,
  MetroIconMissed,
  MetroIconWillBeMissed,
  TrainIcon,
  TrainIconMissed,
  TrainIconWillBeMissed,
} from './vehicle-icons';

const MISSED_COLOR = '#F24649';
/**
 * One object shared by AUTO, BIKE and TAXI below, so a change here recolours all three. A skipped
 * ride turns grey.
 */
const HAILED = { usual: '#E1D4F8', RIDESKIPPED: '#F0F0F0' };

/**
 * Every kind needs a usual colour, and states are listed only where they change it.
 * VEHICLEWILLBEMISSED has no entry, so a bus in that state stays #FFE898 and gets a red dot from
 * StatusTile, while VEHICLEWASMISSED turns the whole tile red.
 */
const COLORS: Record<StatusKind, { usual: string } & Partial<Record<JourneyState, string>>> = {
  BUS: { usual: '#FFE898', VEHICLEWASMISSED: MISSED_COLOR },
  WALK: { usual: '#828386' },
  SUBWAY: { usual: '#C6E4B7', VEHICLEWASMISSED: MISSED_COLOR },
  METRO: { usual: '#CCE6F6', VEHICLEWASMISSED: MISSED_COLOR },
  EXITSTATION: { usual: '#CCE6F6', VEHICLEWASMISSED: MISSED_COLOR },
  DESTINATION: { usual: '#097B42' },
  WAITING: { usual: '#5AB8FF', VEHICLEALMOSTARRIVED: '#FD8505' },
  FARAWAY: { usual: '#FF683A' },
  NOTMOVING: { usual: '#656565' },
  AUTO: HAILED,
  BIKE: HAILED,
  TAXI: HAILED,
  REFRESHING: { usual: '#969696' },
  RELOADING: { usual: '#969696' },
};

const getColor = (kind: StatusKind, state?: JourneyState) =>
  (state && COLORS[kind][state]) ?? COLORS[kind].usual;

/**
 * Lists of SVG paths, which LineIcon takes in place of an icon name. The last path of the question
 * mark is a tiny stroke that makes its dot.
 */
const flag = ['M6 21V4', 'M6 4h12l-3 4.5 3 4.5H6'];
const question = ['M8.5 8.5a3.5 3.5 0 1 1 5.2 3.1c-1 .6-1.7 1.3-1.7 2.6', 'M12 18.5v.01'];

const VEHICLE_ICONS = {
  BUS: { usual: BusIcon, VEHICLEWILLBEMISSED: BusIconWillBeMissed, VEHICLEWASMISSED: BusIconMissed },
  METRO: { usual: MetroIcon, VEHICLEWILLBEMISSED: MetroIconWillBeMissed, VEHICLEWASMISSED: MetroIconMissed },
  SUBWAY: { usual: TrainIcon, VEHICLEWILLBEMISSED: TrainIconWillBeMissed, VEHICLEWASMISSED: TrainIconMissed },
};

/**
 * Picks the drawing for a kind, or a chevron for '>'. NOTMOVING, REFRESHING and RELOADING draw in
 * fixed white and ignore size and color.
 */
export function getIcon(
  kind: StatusKind | '>',
  size = 24,
  color?: string,
  state?: JourneyState,
  transitMode?: TransitMode,
): ReactNode {
  switch (kind) {
    case '>':
      return <LineIcon name="chevron-right" size={size} color={color} />;
    case 'WAITING':
      return <LineIcon name="clock" size={size} color={color} />;
    case 'DESTINATION':
      return <LineIcon name={flag} size={size} color={color} />;
    case 'FARAWAY':
      return <LineIcon name={question} size={size} color={color} />;
    case 'NOTMOVING':
      return <View style={{ width: 12, height: 12, borderRadius: 4, backgroundColor: '#FFFFFF' }} />;
    case 'REFRESHING':
    case 'RELOADING':
      return <Spinner stroke="#FFFFFF" />;
    case 'EXITSTATION':
      // Calls itself once with a kind that has its own case below. Modes other than SUBWAY, and a
      // missing mode, get the metro icon.
      return getIcon(transitMode === 'SUBWAY' ? 'SUBWAY' : 'METRO', size, color, state);
    case 'BUS':
    case 'METRO':
    case 'SUBWAY': {
      // Only these two states have icons of their own. The check also narrows the state, so that
      // it can index the table.
      const isMissed = state === 'VEHICLEWILLBEMISSED' || state === 'VEHICLEWASMISSED';
      const Icon = VEHICLE_ICONS[kind][isMissed ? state : 'usual'];
      return <Icon size={size} color={color} />;
    }
    case 'BIKE':
      return <BikeIconJourney size={size} color={color} />;
    default:
      // AUTO, TAXI and WALK end up here, and a kind without a mode type is drawn as walking.
      return <ModeIcon type={typeOfLiveMode(kind) ?? 'walk'} size={size} color={color} />;
  }
}

interface StatusTileProps {
  kind: StatusKind;
  state?: JourneyState;
  transitMode?: TransitMode;
  size?: number;
}

/** A step's icon on its colour. A vehicle that will be missed carries a red dot. */
export function StatusTile({ kind: given, state, transitMode, size = 44 }: StatusTileProps) {
  // Leaving a station looks like the vehicle being left, so an exit from a bus gets the bus colour
  // and icon.
  const kind = given === 'EXITSTATION' && transitMode ? transitMode : given;
  const backgroundColor = getColor(kind, state);
  // The mode's own icon colour is meant for its usual ground. Where a state has changed the
  // ground, as with a missed bus, type stays undefined and the icon takes a colour that reads well
  // on the new one.
  const type = backgroundColor === getColor(kind) ? typeOfLiveMode(kind) : undefined;
  // Corners and icon scale with the tile: at size 44 the icon is 25 wide, at 34 it is 19.
  const box = { width: size, height: size, borderRadius: size * 0.3, backgroundColor };
  return (
    <View aria-hidden style={[box, { alignItems: 'center', justifyContent: 'center' }]}>
      {getIcon(
        kind,
        Math.round(size * 0.56),
        type ? MODES[type].color : readableOn(backgroundColor),
        state,
        transitMode,
      )}
      {state === 'VEHICLEWILLBEMISSED' && (
        <View
          style={{
            position: 'absolute',
            top: -3,
            right: -3,
            width: 14,
            height: 14,
            borderRadius: 7,
            borderWidth: 2,
            borderColor: '#FFFFFF',
            backgroundColor: MISSED_COLOR,
          }}
        />
      )}
    </View>
  );
}
