/*
 * Draws the tutorial as a see-through modal: a dark layer with a hole over the buses, and a
 * tooltip with an arrow beside it. The hook supplies the geometry, the colours and the one
 * dismissal that both the button and the modal's close request use. The component keeps no state,
 * so it goes away when the hook has no layout left.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { SystemModal } from '@/design/modal/SystemModal';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { NEARBY_BUSES_TUTORIAL_SCRIM } from './spotlight';
import { tutorialTexts as texts } from './tutorial-texts';
import { useNearbyBusesTutorial } from './use-nearby-buses-tutorial';

/** Points at the buses of the nearest stop, once in the life of the app. */
export function NearbyBusesTutorial({ bottomInset }: { bottomInset: number }) {
  const theme = useTheme();
  const { layout, tooltipSide, arrowSize, titleColor, bodyColor, actionColor, onDismiss } =
    useNearbyBusesTutorial({ bottomInset });
  if (!layout) return null;
  const { bounds, path, arrowLeft } = layout;
  // What remains beside `kind` is a single `top` or `bottom`, which goes into the tooltip's style
  // as it is.
  const { kind, ...place } = layout.placement;
  // The arrow is a square with its middle on the tooltip's edge: at size 14 it sticks out by 7. It
  // sits on the bottom edge when the tooltip is above the hole, and on the top edge when it is
  // below. A pinned tooltip may cover the hole, so it gets no arrow.
  const arrow = {
    width: arrowSize,
    height: arrowSize,
    left: arrowLeft,
    [kind === 'above' ? 'bottom' : 'top']: -arrowSize / 2,
  };
  return (
    <SystemModal transparent statusBarTranslucent animationType="none" onRequestClose={onDismiss}>
      <Animated.View testID="nearby_buses_tutorial" entering={FadeIn.duration(250)} style={styles.screen}>
        <Svg aria-hidden width={bounds.width} height={bounds.height} style={StyleSheet.absoluteFill}>
          <Path d={path} fill={NEARBY_BUSES_TUTORIAL_SCRIM} fillRule="evenodd" />
        </Svg>
        <View
          style={[
            theme.style('absolute px-4 pt-4 rounded-3xl bg-surface'),
            { left: tooltipSide, right: tooltipSide, ...place },
          ]}
        >
          {kind !== 'pinned' && <View style={[theme.style('bg-surface'), styles.arrow, arrow]} />}
          <Text
            textKey={texts.TutorialBusesTitle}
            type="subhead-700"
            accessibilityRole="header"
            style={{ color: titleColor }}
          />
          <Text textKey={texts.TutorialBusesText} type="body-3" style={{ color: bodyColor }} />
          <Pressable
            testID="nearby_buses_tutorial_got_it"
            eventName="nearby_buses_tutorial_got_it"
            accessibilityRole="button"
            onPress={onDismiss}
            style={theme.style('self-end h-12 px-2 justify-center')}
          >
            <Text textKey={texts.TutorialGotIt} type="subhead-700" style={{ color: actionColor }} />
          </Pressable>
        </View>
      </Animated.View>
    </SystemModal>
  );
}

/**
 * Turned by 45 degrees, the square points with a corner, and its other half merges with the
 * tooltip of the same colour.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  arrow: { position: 'absolute', borderRadius: 3, transform: [{ rotate: '45deg' }] },
});
