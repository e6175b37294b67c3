import Svg, { Path } from 'react-native-svg';

interface CaretProps {
  size?: number;
  stroke?: string;
}

export const CaretRight = ({ size = 20, stroke = '#6F6F6F' }: CaretProps) => (
  <Svg width={size} height={size} viewBox="0 0 20 20" fill="none">
    <Path d="M7.5 4.5L13 10M13 10l-5.5 5.500" stroke={stroke} strokeWidth={1.8} strokeLinecap="round" />
  </Svg>
);
