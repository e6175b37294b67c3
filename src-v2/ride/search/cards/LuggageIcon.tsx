/*
 * Draws a suitcase as line art in a 20 by 20 box, with a body, two ribs and two short strokes for
 * wheels. Callers choose size and colour, and the defaults serve when they give none.
 */
import { Path } from 'react-native-svg';
import { Drawing } from '@/design/icons/Drawing';
import { velkaRombuColors } from '@/design/tokens/velka-rombu-colors';

interface LuggageIconProps {
  /**
   * Colours the strokes despite its name; no area is filled.
   */
  fill?: string;
  width?: number;
  height?: number;
}

/** A suitcase on wheels. */
export const LuggageIcon = ({
  fill = velkaRombuColors.recovered.neutralMax,
  width = 20,
  height = 20,
}: LuggageIconProps) => (
  <Drawing box={[20, 20]} width={width} height={height}>
    <Path
      d="M7.500 6V2.500H12.500V6M5.500 6H14.500C15.100 6 15.500 6.400 15.500 7V15.500C15.500 16.100 15.100 16.500 14.500 16.500H5.500C4.900 16.500 4.500 16.100 4.500 15.500V7C4.500 6.400 4.900 6 5.500 6ZM8.200 9V13.500M11.800 9V13.500M7 16.500V18M13 16.500V18"
      stroke={fill}
      strokeWidth={1.6}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Drawing>
);
