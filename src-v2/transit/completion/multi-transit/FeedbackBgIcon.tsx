/*
 * Paints one arch twice, first with a vertical gradient and then with a slanted one at 0.6
 * opacity, so the first shows through the second. The drawing is scaled to cover its parent and
 * keeps its top edge, which means that any excess height is cut off at the bottom.
 */
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { useThemeColors } from '@/design/tokens/use-theme-colors';

/**
 * Two half circles around x = 274, with radii of 450 and 250, leave a band 200 wide. In "01900"
 * the first two digits are the arc's flags and 900 is the width. Both halves run the same way, so
 * without the even-odd rule the inner one would be filled as well.
 */
const ARCH = 'M-176 670a450 450 0 01900 0zM24 670a250 250 0 01500 0z';

/** A wide arch in the edition's colours. Fills its parent. */
export function FeedbackBgIcon() {
  const colors = useThemeColors();
  return (
    <Svg width="100%" height="100%" viewBox="-100 190 560 480" preserveAspectRatio="xMidYMin slice">
      <Defs>
        <LinearGradient
          id="feedback-arch-a"
          gradientUnits="userSpaceOnUse"
          x1={274.174}
          y1={213.675}
          x2={274.174}
          y2={670.161}
        >
          <Stop offset={0} stopColor={colors.FeedbackGradient1} />
          <Stop offset={1} stopColor={colors.FeedbackGradient2} />
        </LinearGradient>
        <LinearGradient
          id="feedback-arch-b"
          gradientUnits="userSpaceOnUse"
          x1={-382.154}
          y1={517.999}
          x2={-51.791}
          y2={-275.637}
        >
          <Stop offset={0.06} stopColor={colors.FeedbackGradient3} />
          <Stop offset={0.295} stopColor={colors.FeedbackGradient4} />
          <Stop offset={0.63} stopColor={colors.FeedbackGradient5} />
          <Stop offset={0.83} stopColor={colors.FeedbackGradient6} />
          <Stop offset={1} stopColor={colors.FeedbackGradient7} />
        </LinearGradient>
      </Defs>
      <Path d={ARCH} fillRule="evenodd" fill="url(#feedback-arch-a)" />
      <Path d={ARCH} fillRule="evenodd" fill="url(#feedback-arch-b)" fillOpacity={0.6} />
    </Svg>
  );
}
