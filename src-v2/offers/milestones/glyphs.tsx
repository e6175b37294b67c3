import Svg, { Path, Rect } from 'react-native-svg';

interface GlyphProps {
  fill?: string;
  size?: number;
}

export const Lock = ({ fill = '#047AEA', size = 16 }: GlyphProps) => (
  <Svg width={size} height={size} viewBox="0 0 16 16">
    <Path d="M5 7V5a3 3 0 0 1 6 0v2" stroke={fill} strokeWidth={1.6} fill="none" />
    <Rect x={3} y={7} width={10} height={7.5} rx={2} fill={fill} />
    <Path d="M8 9.8v2" stroke="#F7F7F7" strokeWidth={1.6} strokeLinecap="round" />
  </Svg>
);

export const BoldCheck = ({ fill = '#FFFFFF', size = 16 }: GlyphProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24">
    <Path
      d="M4.5 12.5L9.5 17.5L19.5 7"
      stroke={fill}
      strokeWidth={3.4}
      strokeLinecap="round"
      strokeLinejoin="round"
      fill="none"
    />
  </Svg>
);
