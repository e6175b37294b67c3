/*
 * Shows one of two pictures of the rider's arrival, chosen by status and gateInfo. Once the status
 * is transitArrived and gateInfo is there, an exit sign stands over a row of gates. In every other
 * case, also on arrival without gateInfo, a vehicle slides in under a pill with a name. MODES
 * supplies both the vehicle's picture and the choice between the two kinds of exit sign, and
 * Street draws the background for both pictures.
 */
import { View } from 'react-native';
import Animated, { FadeInUp, SlideInLeft } from 'react-native-reanimated';
import Svg, { Circle, Rect } from 'react-native-svg';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { readableOn } from '@/design/tokens/readable-on';
import { useTranslate } from '@/i18n/translate';
import type { InStationZoneProps } from '../../live/engine/props/station-props';
import { liveTexts } from '../../live/live-texts';
import { screenTexts as texts } from '../../live/screen-texts';
import { DEFAULT_LINE_HEX } from '../../modes/line-colors';
import { MODES } from '../../modes/modes';
import { VehiclePicture } from '../pieces/VehiclePicture';
import { Street } from './Street';

/**
 * Two strokes that LineIcon draws as one arrow: the diagonal, then the corner that forms its head.
 */
const upAndRight = ['M7 17 17 7', 'M8 7h9v9'];

/**
 * The text and arrow are white in any theme, because the caller passes a fixed dark ground and not
 * a theme colour. An empty subtitle leaves out its line.
 */
function ExitSign({ ground, title, subtitle }: { ground: string; title: string; subtitle?: string }) {
  const theme = useTheme();
  return (
    <Animated.View
      entering={FadeInUp}
      testID="gate-info"
      style={[
        theme.style('flex-row items-center gap-4 mx-6 mb-4 px-5 py-3 rounded-2xl'),
        { backgroundColor: ground },
      ]}
    >
      <LineIcon name={upAndRight} size={32} color="#FFFFFF" />
      <View style={theme.style('shrink')}>
        <Text textKey={texts.ExitThrough} type="body-5" style={{ color: '#FFFFFF' }} />
        <Text textWithoutTranslation={title} type="title-3" style={{ color: '#FFFFFF' }} />
        {!!subtitle && <Text textWithoutTranslation={subtitle} type="body-4" style={{ color: '#FFFFFF' }} />}
      </View>
    </Animated.View>
  );
}

interface Gate {
  gateNo?: string;
  gateSide?: string;
}

/**
 * A missing or empty gateNo gives the text for any exit, so the sign has a title even when no gate
 * is known.
 */
function useGateName({ gateNo }: Gate) {
  const t = useTranslate();
  return gateNo ? t(texts.ExitGateNumber, [gateNo]) : t(liveTexts.AnyExit);
}

function GateInfo(gate: Gate) {
  const gateName = useGateName(gate);
  return <ExitSign ground="#097B42" title={gateName} subtitle={gate.gateSide} />;
}

/** At railway stations the sign names the side of the exit, if known, instead of the gate. */
function SuburbanExitInfo(gate: Gate) {
  // The hook runs even when gateSide wins below, since hooks must be called on each render in the
  // same order.
  const gateName = useGateName(gate);
  return <ExitSign ground="#143A78" title={gate.gateSide ?? gateName} />;
}

/**
 * Four posts stand 88 apart, each with a light at its middle (x + 18). Two flaps of 18 fill the
 * gap between posts from both sides: after the first post, which ends at 36, they cover 36 to 54
 * and 70 to 88, which leaves an opening of 16. Moving a post means moving its light and flaps too.
 * The posts are 100 high in a box of 92, so their lower ends run past its edge.
 */
const SecurityGates = () => (
  <Svg width={300} height={92} viewBox="0 0 300 92">
    {[0, 88, 176, 264].map(x => (
      <Rect key={x} x={x} y={0} width={36} height={100} rx={10} fill="#44546A" />
    ))}
    {[18, 106, 194, 282].map(x => (
      <Circle key={x} cx={x} cy={18} r={7} fill="#5BE39A" />
    ))}
    {[36, 70, 124, 158, 212, 246].map(x => (
      <Rect key={x} x={x} y={30} width={18} height={34} rx={4} fill="#FFFFFF" opacity={0.85} />
    ))}
  </Svg>
);

/** The rider's train: under way, pulling in at their station, and then that station's exit. */
export function InDestinationStationZone({
  status,
  mode,
  vehicleIdentifier,
  toStationName,
  lineColor = DEFAULT_LINE_HEX,
  gateInfo,
}: InStationZoneProps) {
  const theme = useTheme();
  if (status === 'transitArrived' && gateInfo) {
    return (
      <Street groundColor="#B8C0CC">
        {MODES[mode].hasGates ? <GateInfo {...gateInfo} /> : <SuburbanExitInfo {...gateInfo} />}
        <SecurityGates />
      </Street>
    );
  }
  // On the way the pill names the vehicle, and later the station; with neither text it is left
  // out. The vehicle below is keyed by status, so each change of status mounts it anew and plays
  // the slide again.
  const sign = status === 'inTransit' ? vehicleIdentifier : toStationName;
  return (
    <Street groundColor="#8A93A3">
      {!!sign && (
        <Text
          textWithoutTranslation={sign}
          type="callout"
          numberOfLines={1}
          style={[
            theme.style('mx-6 px-4 py-2 rounded-full overflow-hidden'),
            { backgroundColor: lineColor, color: readableOn(lineColor) },
          ]}
        />
      )}
      <Animated.View key={status} entering={SlideInLeft.duration(700)} style={{ marginBottom: -30 }}>
        <VehiclePicture name={MODES[mode].picture} width={320} />
      </Animated.View>
    </Street>
  );
}
