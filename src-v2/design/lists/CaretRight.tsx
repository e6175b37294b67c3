import { use } from 'react';
import Svg, { Path } from 'react-native-svg';
import { isRightToLeft } from '@/i18n/right-to-left';
import { CurrentLanguage } from '@/i18n/translate';

interface CaretProps {
  size?: number;
  stroke?: string;
}

/** Points onwards: to the left in languages that are read from the right. */
export const CaretRight = ({ size = 20, stroke = '#6F6F6F' }: CaretProps) => (
  <Svg
    width={size}
    height={size}
    viewBox="0 0 20 20"
    fill="none"
    style={isRightToLeft(use(CurrentLanguage)) ? { transform: [{ scaleX: -1 }] } : undefined}
  >
    <Path d="M7.5 4.5L13 10M13 10l-5.5 5.500" stroke={stroke} strokeWidth={1.8} strokeLinecap="round" />
  </Svg>
);
