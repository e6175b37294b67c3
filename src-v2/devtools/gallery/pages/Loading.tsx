/*
 * Shows the app's waiting states: skeletons, spinners, Lottie animations by name and from a file,
 * and motion that loops or runs on entering. The confetti is the one part driven by the page's
 * state: a counter of presses both reveals it and starts it afresh.
 */
import { useState } from 'react';
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import { LottieWithFallback } from '@/design/animations/LottieWithFallback';
import { Button } from '@/design/button/Button';
import { Circle, ContentLoader, Rect } from '@/design/loading/ContentLoader';
import { Shimmer, TransitModesShimmer } from '@/design/loading/Shimmer';
import { Spinner } from '@/design/loading/Spinner';
import { useMountEnterStyle } from '@/design/motion/use-mount-enter-style';
import { FadeLoop } from '@/design/spare/FadeLoop';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { Specimens } from '../Specimens';
import { arrivalAnimation } from './arrival-animation';

/**
 * Shared by the two file animations, so that the speed is all that differs between them: the
 * second passes 0.4.
 */
const fileStyle = tailwind.style('w-24 h-24 rounded-2xl bg-white');

export function Loading() {
  const theme = useTheme();
  // Counts presses of the confetti button. At 0 no confetti is mounted. The count is also the
  // animation's `key`, so going from 1 to 2 makes React drop the old instance and mount a new one.
  // Its height of 400 and bottom margin of -400 add up to no room, so the sections below stay
  // where they are.
  const [round, setRound] = useState(0);
  // The entrance starts 40 below the final place and belongs to mounting, so seeing it again takes
  // a new mount of the page. The style goes on an `Animated.View`, as a plain `View` can't follow
  // animated values.
  const entering = useMountEnterStyle({ duration: 600, fromTranslateY: 40 });
  return (
    <>
      <Specimens title="Skeletons">
        <Shimmer width="100%" height={20} />
        <TransitModesShimmer />
        <ContentLoader height={80}>
          <Rect width="100%" height={80} rx={16} />
          <Circle cx={44} cy={40} r={26} />
          <Rect x={86} y={18} width={120} height={16} rx={4} />
          <Rect x={86} y={42} width={60} height={24} rx={12} />
          <Rect x={158} y={42} width={100} height={24} rx={12} />
        </ContentLoader>
      </Specimens>
      <Specimens title="Spinner" inRows>
        <Spinner size="xs" />
        <Spinner size="sm" themeColor="danger" track="visible" />
        <Spinner />
        <Spinner size="lg" themeColor="primary" track="visible" />
        <Spinner size="xl" stroke={theme.text} />
      </Specimens>
      <Specimens title="Animations by name">
        <Button text="Confetti" onPress={() => setRound(round + 1)} />
        <View style={theme.style('bg-primary rounded-2xl h-16')}>
          <LottieWithFallback name="zv_ic_loading_dots_white_lottie" style={{ flex: 1 }} />
        </View>
        {round > 0 && (
          <LottieWithFallback key={round} name="confetti" style={{ height: 400, marginBottom: -400 }} />
        )}
      </Specimens>
      <Specimens title="Animation files" inRows>
        <LottieWithFallback source={arrivalAnimation} autoPlay loop style={fileStyle} />
        <LottieWithFallback source={arrivalAnimation} autoPlay loop speed={0.4} style={fileStyle} />
      </Specimens>
      <Specimens title="Motion">
        <FadeLoop>
          <Text textWithoutTranslation="Looking for a driver" type="subhead-1" />
        </FadeLoop>
        <Animated.View style={entering}>
          <View style={theme.style('bg-accent rounded-2xl h-12')} />
        </Animated.View>
      </Specimens>
    </>
  );
}
