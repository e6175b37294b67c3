/*
 * Draws the play and pause buttons of a voice note, each a symbol on the same pale disc, and holds
 * the strokes of two line icons. `fill` colours the symbol alone.
 */
import { Path, Rect } from 'react-native-svg';
import { Drawing } from '../icons/Drawing';

interface VoiceIconProps {
  fill?: string;
  width?: number;
  height?: number;
}

const DARK = '#2C2F3A';
/**
 * Starts at 0.5 to sit centred in the box, which is 25 high: it spans 0.5 to 24.5.
 */
const disc = <Rect y={0.5} width={24} height={24} rx={12} fill="#F1F2F7" />;

export const PlayIcon = ({ fill = DARK, width = 24, height = 25 }: VoiceIconProps) => (
  <Drawing box={[24, 25]} width={width} height={height}>
    {disc}
    <Path d="M9 8.4a.8.8 0 011.2-.7l6.7 4.1a.8.8 0 010 1.4l-6.7 4.1a.8.8 0 01-1.2-.7z" fill={fill} />
  </Drawing>
);

export const PauseIcon = ({ fill = DARK, width = 24, height = 25 }: VoiceIconProps) => (
  <Drawing box={[24, 25]} width={width} height={height}>
    {disc}
    <Rect x={7.5} y={8} width={9} height={9} rx={0.75} fill={fill} />
  </Drawing>
);

/** For `LineIcon`. */
export const pauseIcon = ['M9 6v12', 'M15 6v12'];
/** For `LineIcon`. */
export const microphoneIcon = [
  'M12 3a3 3 0 00-3 3v5.5a3 3 0 006 0V6a3 3 0 00-3-3z',
  'M5.5 11.5a6.5 6.5 0 0013 0',
  'M12 18v3',
];
