/*
 * Holds the pieces from which the strips draw a route: marks for vehicles and stops, the row that
 * carries a stretch of track, and the destination's title. `TrackRow` knows nothing of the route.
 * Its caller picks the mark and both colours, and the line looks unbroken only if neighbouring
 * rows agree on the colour where they meet.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { ModeIcon } from '../../modes/ModeIcon';
import { MODES, type PublicType } from '../../modes/modes';
import { stripTexts as texts } from './strip-texts';

export type StripMode = (typeof MODES)[PublicType]['englishName'];
/**
 * `satisfies` makes the compiler demand an entry for each `StripMode`, while `as const` keeps the
 * exact types for looking up `MODES`.
 */
const typeOfMode = { Bus: 'bus', Metro: 'metro', Train: 'train' } as const satisfies Record<
  StripMode,
  PublicType
>;

export function VehicleDot({ mode }: { mode: StripMode }) {
  const theme = useTheme();
  const type = typeOfMode[mode];
  return (
    <View
      style={[
        theme.style('w-7 h-7 rounded-full items-center justify-center'),
        { backgroundColor: MODES[type].background },
      ]}
    >
      <ModeIcon type={type} size={17} color={MODES[type].color} />
    </View>
  );
}

/**
 * Without a colour the ring is faint, as for stops that don't matter to the rider.
 */
export function StopDot({ color, isLarge }: { color?: string; isLarge?: boolean }) {
  const theme = useTheme();
  const size = isLarge ? 'w-4 h-4 border-4' : 'w-2.5 h-2.5 border-2';
  return (
    <View style={[theme.style('rounded-full bg-surface', size), { borderColor: color ?? theme.faint }]} />
  );
}

interface TrackRowProps {
  /**
   * With no mark the two halves meet and the line runs straight through, as beside the banner in
   * `DetailTracking`.
   */
  mark?: ReactNode;
  /** The track's colour above and below the mark; none where it begins or ends. */
  above?: string;
  below?: string;
  children: ReactNode;
}

/** A row beside a piece of the line that joins the stops. */
export function TrackRow({ mark, above, below, children }: TrackRowProps) {
  const theme = useTheme();
  // Both halves grow equally, which keeps the mark in the middle of the row's height. Without a
  // colour a half is unpainted but still takes its space, so the mark stays centred at the ends of
  // the line too.
  const half = (backgroundColor?: string) => (
    <View style={[theme.style('flex-1 w-[3px]'), { backgroundColor }]} />
  );
  // The mark column is as wide as `VehicleDot`, so smaller dots and the line share its centre. It
  // is hidden from screen readers, and the meaning has to come from `children`.
  return (
    <View style={theme.style('flex-row gap-3')}>
      <View aria-hidden style={theme.style('w-7 items-center')}>
        {half(above)}
        {mark}
        {half(below)}
      </View>
      <View style={theme.style('flex-1 justify-center')}>{children}</View>
    </View>
  );
}

const SWITCH_ARROWS = ['M4 8h15l-4-4', 'M20 16H5l4 4'];
const IconSwitch = ({ color }: { color: string }) => (
  <LineIcon name={SWITCH_ARROWS} size={14} color={color} />
);

/** The title above a destination. Where a metro line follows, it says so in that line's colour. */
export function getDestinationLabel(label: string, nextLineColor?: string) {
  // A plain function that is called, not rendered, so it must stay free of hooks. With a line
  // colour `label` isn't shown at all; an empty colour counts as none and keeps the label.
  const title = { type: 'body-7', tone: 'success' } as const;
  if (!nextLineColor) return <Text {...title} textWithoutTranslation={label} />;
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', gap: 4 }}>
      <IconSwitch color={nextLineColor} />
      <Text {...title} textKey={texts.SwitchStation} />
    </View>
  );
}
