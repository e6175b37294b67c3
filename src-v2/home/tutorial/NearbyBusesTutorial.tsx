import { useState } from 'react';
import { Modal, StyleSheet, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { named } from '@/design/press/named';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import {
  dismissNearbyBusesTutorial,
  type Spotlight,
  selectNearbyBusesTutorialSpotlight,
} from '../drusk/drusk-home-slice';
import {
  NEARBY_BUSES_TUTORIAL_SCRIM,
  spotlightHoleFor,
  spotlightPath,
  tooltipPlacementFor,
} from './spotlight';
import { tutorialTexts as texts } from './tutorial-texts';

const HOLE = { sideInset: 12, topPadding: 8, bottomPadding: 8 };
const HOLE_RADIUS = 28;
const GAP = 14;
const EDGE = 16;
/** Until the tooltip has been laid out. */
const LIKELY_HEIGHT = 150;

const close = () => void dispatch(dismissNearbyBusesTutorial());

function Tooltip({ target, bounds }: Spotlight) {
  const theme = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const [tooltipHeight, setHeight] = useState(LIKELY_HEIGHT);
  const hole = spotlightHoleFor(target, bounds, HOLE);
  const { kind: _, ...place } = tooltipPlacementFor({
    ...{ hole, tooltipHeight, gap: GAP, screenHeight: bounds.height },
    ...{ topEdge: top + EDGE, bottomEdge: bottom + EDGE },
  });
  return (
    <>
      <Svg aria-hidden width={bounds.width} height={bounds.height} style={StyleSheet.absoluteFill}>
        <Path
          d={spotlightPath(bounds, hole, HOLE_RADIUS)}
          fill={NEARBY_BUSES_TUTORIAL_SCRIM}
          fillRule="evenodd"
        />
      </Svg>
      <View
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        style={[theme.style('absolute left-5 right-5 p-4 gap-1 rounded-3xl bg-surface'), place]}
      >
        <Text textKey={texts.TutorialBusesTitle} type="subhead-700" accessibilityRole="header" />
        <Text textKey={texts.TutorialBusesText} type="body-3" tone="muted" />
        <Button
          {...named('nearby_buses_tutorial_got_it')}
          size="md"
          textKey={texts.TutorialGotIt}
          style={theme.style('mt-2')}
          onPress={close}
        />
      </View>
    </>
  );
}

/** Points at the buses of the nearest stop, once in the life of the app. */
export function NearbyBusesTutorial() {
  const spotlight = useAppSelector(selectNearbyBusesTutorialSpotlight);
  if (!spotlight) return null;
  return (
    <Modal transparent statusBarTranslucent animationType="none" onRequestClose={close}>
      <Animated.View testID="nearby_buses_tutorial" entering={FadeIn.duration(250)} style={styles.screen}>
        <Tooltip {...spotlight} />
      </Animated.View>
    </Modal>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
