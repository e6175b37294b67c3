import Svg, { Path } from 'react-native-svg';

/** The two-coloured UPI mark. It fills its container. */
export const UPIIcon = () => (
  <Svg width="100%" height="100%" viewBox="0 0 16 16" aria-hidden>
    <Path d="M10.6 1L14.2 8 6.7 15z" fill="#098041" />
    <Path d="M6.7 1L10.3 8 2.8 15z" fill="#E97626" />
  </Svg>
);
