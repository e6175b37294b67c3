import { useWindowDimensions } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import { fontFamilies } from '@/design/styling/font-families';

/** A ticket looks the same in every edition, so that staff know it. */
export const PAPER = '#FFFFFF';
export const PAPER_EDGE = '#E0E2E6';
export const MONO = { fontFamily: fontFamilies['geist-mono-semibold'] };

const MARGIN = 16;

export const usePaperWidth = () => useWindowDimensions().width - 2 * MARGIN;

/** The dashed line between two parts of a ticket. */
export const Perforation = () => (
  <Svg height={2} width="100%">
    <Line
      x1={1}
      x2="100%"
      y1={1}
      y2={1}
      stroke="#E5E5E5"
      strokeWidth={2}
      strokeDasharray="5 10"
      strokeLinecap="round"
    />
  </Svg>
);
