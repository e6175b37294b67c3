/*
 * Draws the Back and forward buttons of paged onboarding without keeping the step itself: a press
 * hands the wanted index to `onChange`, and the row changes once a new `selectedIndex` comes in.
 * On the last step the forward press calls `onPressGetStartedButton` instead. All motions are
 * built once outside the component with the same spring.
 */
import { View } from 'react-native';
import Animated, {
  FadeInLeft,
  FadeInUp,
  FadeOutLeft,
  FadeOutUp,
  LinearTransition,
  ZoomIn,
} from 'react-native-reanimated';
import { Button } from '@/design/button/Button';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';

interface OnboardingIndicatorProps {
  /** The steps; only their number matters. */
  data: readonly unknown[];
  selectedIndex: number;
  onChange: (index: number) => void;
  onPressGetStartedButton: () => void;
}

interface Motion {
  springify(): this;
  damping(value: number): this;
  stiffness(value: number): this;
  mass(value: number): this;
}
/**
 * The generic keeps the motion's own class, so that a caller can still chain what `Motion` doesn't
 * list, such as `delay` on `ZoomIn`.
 */
const sprung = <M extends Motion>(motion: M): M => motion.springify().damping(18).stiffness(200).mass(1);

const buttonMotion = {
  entering: sprung(new FadeInLeft()),
  exiting: sprung(new FadeOutLeft()),
  layout: sprung(new LinearTransition()),
};
/**
 * These run when the label's key switches between 'next' and 'last'. From step 0 to 1 of three the
 * key stays 'next', so the label doesn't move.
 */
const labelMotion = { entering: sprung(new FadeInUp()), exiting: sprung(new FadeOutUp()) };
/**
 * The spread has to come first: `entering` then replaces the fade, while `exiting` is kept.
 */
const lastLabelMotion = { ...labelMotion, entering: sprung(new ZoomIn()).delay(100) };

const tall = tailwind.style('h-14');

/** Steps through paged onboarding: back, on, and at the last step into the app. */
export function OnboardingIndicator({
  data,
  selectedIndex,
  onChange,
  onPressGetStartedButton,
}: OnboardingIndicatorProps) {
  const isLast = selectedIndex === data.length - 1;
  return (
    <View style={tailwind.style('flex-row gap-2.5')}>
      {selectedIndex > 0 && (
        <Animated.View {...buttonMotion}>
          <Button
            type="secondary"
            textKey="Back"
            testID="onboarding_back_btn"
            onPress={() => onChange(selectedIndex - 1)}
            style={[tall, tailwind.style('px-6')]}
          />
        </Animated.View>
      )}
      <Animated.View layout={buttonMotion.layout} style={tailwind.style('flex-1')}>
        <Button
          testID="onboarding_get_started_transit"
          onPress={() => (isLast ? onPressGetStartedButton() : onChange(selectedIndex + 1))}
          style={tall}
        >
          <Animated.View key={isLast ? 'last' : 'next'} {...(isLast ? lastLabelMotion : labelMotion)}>
            <Text textKey={isLast ? 'GetStarted' : 'Next'} type="callout" tone="onPrimary" />
          </Animated.View>
        </Button>
      </Animated.View>
    </View>
  );
}
