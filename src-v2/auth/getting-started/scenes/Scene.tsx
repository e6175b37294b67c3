import type { ReactNode } from 'react';
import Svg from 'react-native-svg';

interface SceneProps {
  children: ReactNode;
  /** Shows also what lies beyond the edges. */
  isOpen?: boolean;
  isMirrored?: boolean;
}

/** A drawn picture that fills its place, anchored on the street at its lower edge. */
export const Scene = ({ children, isOpen = false, isMirrored = false }: SceneProps) => (
  <Svg
    width="100%"
    height="100%"
    viewBox="0 -134 412 618"
    preserveAspectRatio="xMidYMax slice"
    style={[isOpen && { overflow: 'visible' }, isMirrored && { transform: [{ scaleX: -1 }] }]}
  >
    {children}
  </Svg>
);
