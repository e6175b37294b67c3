import Svg, { Defs, G, LinearGradient, Path, Stop } from 'react-native-svg';

const CORNER = 22;
/** Room for the shadow, which follows the holes as no shadow of a box would. */
const ROOM = 10;
const SHADOW = [
  [14, 0.03],
  [9, 0.04],
  [5, 0.05],
  [2, 0.08],
] as const;
const NOTCH = 9;

interface TicketPaperProps {
  width: number;
  height: number;
  /** The tinted part at the top. */
  headHeight: number;
  /** Where the ticket can be torn: half a hole on each side. */
  tearAt: number;
}

const top = (width: number) =>
  `M0 ${CORNER}a${CORNER} ${CORNER} 0 0 1 ${CORNER} ${-CORNER}H${width - CORNER}a${CORNER} ${CORNER} 0 0 1 ${CORNER} ${CORNER}`;

const outline = ({ width, height, tearAt }: TicketPaperProps) =>
  [
    top(width),
    `V${tearAt - NOTCH}a${NOTCH} ${NOTCH} 0 0 0 0 ${2 * NOTCH}`,
    `V${height - CORNER}a${CORNER} ${CORNER} 0 0 1 ${-CORNER} ${CORNER}H${CORNER}a${CORNER} ${CORNER} 0 0 1 ${-CORNER} ${-CORNER}`,
    `V${tearAt + NOTCH}a${NOTCH} ${NOTCH} 0 0 0 0 ${-2 * NOTCH}z`,
  ].join('');

/** The printed ticket's paper. The map shows through its holes. */
export function TicketPaper(props: TicketPaperProps) {
  const { width, height, headHeight } = props;
  const shape = outline(props);
  return (
    <Svg
      width={width + 2 * ROOM}
      height={height + 2 * ROOM}
      style={{ position: 'absolute', top: -ROOM, left: -ROOM }}
    >
      <Defs>
        <LinearGradient id="shuttle-ticket-head" x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor="#D6ECFD" />
          <Stop offset="1" stopColor="#F3FAFF" />
        </LinearGradient>
      </Defs>
      <G x={ROOM} y={ROOM}>
        {SHADOW.map(([strokeWidth, strokeOpacity]) => (
          <Path
            key={strokeWidth}
            d={shape}
            y={1.5}
            fill="none"
            stroke="#1B3A5C"
            strokeWidth={strokeWidth}
            strokeOpacity={strokeOpacity}
          />
        ))}
        <Path d={shape} fill="#FFFFFF" />
        <Path d={`${top(width)}V${headHeight}H0z`} fill="url(#shuttle-ticket-head)" />
      </G>
    </Svg>
  );
}
