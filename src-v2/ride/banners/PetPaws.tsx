/*
 * Draws two paw prints as decoration, hidden from screen readers. One shape is described around
 * its own origin and used twice, each time with its own transform, and the wrapper takes its style
 * from the hook.
 */
import Animated from 'react-native-reanimated';
import { Ellipse, G, Path } from 'react-native-svg';
import { Drawing } from '@/design/icons/Drawing';
import { useMountEnterStyle } from '@/design/motion/use-mount-enter-style';

/**
 * Centres of the toes, mirrored about x = 0. The x values differ, so they can serve as React keys.
 */
const toes = [
  [-6.5, -1.5],
  [-2.5, -6],
  [2.5, -6],
  [6.5, -1.5],
] as const;

/**
 * The transform on the right applies first: `translate(14 14.5) rotate(70)` turns the paw about
 * its own origin, then moves it.
 */
const Paw = ({ transform }: { transform: string }) => (
  <G fill="#B7791F" transform={transform}>
    {toes.map(([cx, cy]) => (
      <Ellipse key={cx} cx={cx} cy={cy} rx={2} ry={2.6} />
    ))}
    <Path d="M0 -1.5C3 -1.5 6 3 5 5.5C4 7.5 2 6 0 6C-2 6 -4 7.5 -5 5.5C-6 3 -3 -1.5 0 -1.5Z" />
  </G>
);

/** Two paw prints that lead towards the banner's text. */
export function PetPaws() {
  const entering = useMountEnterStyle();
  return (
    <Animated.View aria-hidden style={entering}>
      <Drawing box={[50, 24]} width={50} height={24}>
        <Paw transform="translate(14 14.5) rotate(70)" />
        <Paw transform="translate(37 9.5) rotate(80)" />
      </Drawing>
    </Animated.View>
  );
}
