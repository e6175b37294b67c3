import type { ReactNode } from 'react';
import Svg from 'react-native-svg';

/** A drawn picture that fills its place, anchored on the street at its lower edge. */
export const Scene = ({ children }: { children: ReactNode }) => (
  <Svg width="100%" height="100%" viewBox="0 0 412 460" preserveAspectRatio="xMidYMax slice">
    {children}
  </Svg>
);
