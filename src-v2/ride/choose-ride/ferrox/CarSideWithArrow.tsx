import { Circle, Path } from 'react-native-svg';
import { Drawing } from '@/design/icons/Drawing';

/** A car from the side, with an arrow ahead of it. */
export const CarSideWithArrow = ({ fillColor = '#525461' }: { fillColor?: string }) => (
  <Drawing box={[38, 14]} width={49} height={18}>
    <Path
      fill={fillColor}
      fillRule="evenodd"
      d="M0 10.5V6.5Q0 5.2 1.5 5L4.2 1.2Q4.7 .5 5.6 .5H13.4Q14.3 .5 14.9 1.2L18.2 5L22.3 5.8Q24 6.2 24 7.8V10.5ZM4 5H9V2.2H6ZM10.5 5H15.8L13.4 2.2H10.5Z"
    />
    <Circle cx={5.5} cy={11} r={2.6} fill={fillColor} />
    <Circle cx={18.5} cy={11} r={2.6} fill={fillColor} />
    <Path
      d="M28 7H37M33.5 3.5L37 7L33.5 10.5"
      stroke={fillColor}
      strokeWidth={1.8}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Drawing>
);
