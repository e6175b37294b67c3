import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';

const CORNER = 22;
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
    <Svg width={width} height={height} style={{ position: 'absolute' }}>
      <Defs>
        <LinearGradient id="shuttle-ticket-head" x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor="#D6ECFD" />
          <Stop offset="1" stopColor="#F3FAFF" />
        </LinearGradient>
      </Defs>
      <Path d={shape} fill="#FFFFFF" stroke="#C7D7E6" strokeWidth={1} />
      <Path d={`${top(width)}V${headHeight}H0z`} fill="url(#shuttle-ticket-head)" />
    </Svg>
  );
}
