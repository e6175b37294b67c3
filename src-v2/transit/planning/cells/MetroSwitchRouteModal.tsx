/*
 * Shows the metro rides of one leg as a sheet of stages, read from top to bottom. Each ride gives
 * a stage at the station where it is boarded, and a last stage names the exit. A stage with a ride
 * is drawn in the line's colour with its badge and direction, while the exit has neither. The
 * parent controls the sheet by mounting it, and both the sheet and its button close it through
 * `onClose`.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { readableOn } from '@/design/tokens/readable-on';
import { useTranslate } from '@/i18n/translate';
import { planningTexts as texts } from '../../journey/planning-texts';
import { Glyph } from '../../modes/Glyph';
import { timetableTexts } from '../../timetable/timetable-texts';
import { LineBadge, type Ride } from './RideStops';

interface StageProps {
  /**
   * Already translated by the caller, since the stage prints it as it is.
   */
  action: string;
  station?: string;
  /** The line that is boarded there; none at the exit. */
  ride?: Ride;
}

/** The line to take, by its badge, and in which direction. */
function SwitchInstructionLine({ name, color, mapEntry }: Ride) {
  const theme = useTheme();
  // Comes from the map entry, so the badge stands alone until that entry and its last stop are
  // known.
  const towards = mapEntry?.lastStop?.name;
  return (
    <View style={theme.style('flex-row flex-wrap items-center gap-x-2 pt-1')}>
      <LineBadge name={name} color={color} />
      {!!towards && <Text textKey={timetableTexts.TowardsStation} args={[towards]} type="body" />}
    </View>
  );
}

function Stage({ action, station, ride }: StageProps) {
  const theme = useTheme();
  // One colour fills the circle and the bar below it, and the glyph's colour is derived from it to
  // stay legible. The bar stretches to the height of the text column, whose bottom padding makes
  // it reach the next stage.
  const color = ride?.color ?? theme.inverse;
  return (
    <View style={theme.style('flex-row gap-3')}>
      <View style={theme.style('items-center')}>
        <View
          style={[
            theme.style('w-9 h-9 items-center justify-center rounded-full'),
            { backgroundColor: color },
          ]}
        >
          <Glyph name={ride ? 'metro' : 'walk'} size={18} color={readableOn(color)} />
        </View>
        {ride && <View style={[theme.style('flex-1 w-1'), { backgroundColor: color }]} />}
      </View>
      <View style={theme.style('flex-1', ride && 'pb-6')}>
        <Text textWithoutTranslation={action} type="body-4" tone="muted" />
        <Text textWithoutTranslation={station} type="callout" />
        {ride && <SwitchInstructionLine {...ride} />}
      </View>
    </View>
  );
}

/**
 * Rides A to B and B to C give three stages: take the metro at A, switch at B, exit at C. The
 * boarding stop's code is the key, so two rides of one leg mustn't begin at the same stop code.
 */
function StationSwitchPlan({ rides }: { rides: readonly Ride[] }) {
  const t = useTranslate();
  return (
    <View>
      {rides.map((ride, index) => (
        <Stage
          key={ride.originStop.code}
          action={t(index === 0 ? texts.TakeMetroAt : texts.Switchat)}
          station={ride.originStop.name}
          ride={ride}
        />
      ))}
      <Stage action={t(texts.ExitMetroAt)} station={rides.at(-1)?.destinationStop.name} />
    </View>
  );
}

/** Where to board, where to change to which line, and where to leave the metro. */
export function MetroSwitchRouteModal({ rides, onClose }: { rides: readonly Ride[]; onClose(): void }) {
  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame titleKey={texts.YourStationSwitchPlan} testID="metro-switch-plan">
        <StationSwitchPlan rides={rides} />
        <Button type="secondary" textKey="Close" testID="close-suburban-modal-button" onPress={onClose} />
      </SheetFrame>
    </ShownSheet>
  );
}
