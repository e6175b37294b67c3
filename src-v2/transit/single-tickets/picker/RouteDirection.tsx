/*
 * Draws a route as its two ends with an arrow between them, all of it one button. It has a compact
 * form, whose arrow tells whether the route can be turned round, and a taller one with a label
 * over each end. It keeps no direction itself: a press calls the parent, and new `start` and `end`
 * props bring the change on screen.
 */
import { View } from 'react-native';
import Animated, { FadeInLeft, FadeInRight, FadeOutLeft, FadeOutRight } from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable, type PressableProps } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { readable } from '../../live/engine/legs/leg-descriptions';
import { stopPickerTexts as texts } from './picker-texts';

interface MarkProps {
  fill: string;
  size?: number;
}

/**
 * Two arrows in one path: the upper runs right from x 4 to 19, the lower left from x 20 to 5.
 */
const BOTH_WAYS = ['M4 8.5h15M15.5 5l3.5 3.5-3.5 3.5M20 15.5H5M8.5 12 5 15.5 8.5 19'];

/** The route runs both ways. */
const ToggleBusRoute = ({ fill, size }: MarkProps) => <LineIcon name={BOTH_WAYS} color={fill} size={size} />;

/** The route runs one way only. */
const NoToggleBusRoute = ({ fill, size }: MarkProps) => (
  <LineIcon name="arrow-right" color={fill} size={size} />
);

const NarrowArrowRight = ({ fill, size }: MarkProps) => (
  <LineIcon name="chevron-right" color={fill} size={size} />
);

interface RouteDirectionProps
  extends Pick<PressableProps, 'accessibilityLabel' | 'accessibilityHint' | 'eventProps'> {
  testID: string;
  start: string;
  end: string;
  /** Whether the rider can turn the route round. */
  isEnabled: boolean;
  /** Labels the two ends as the route's first and last stop. */
  isSwitchStop?: boolean;
  onToggle(): void;
}

interface EndProps {
  text: string;
  isStart: boolean;
  isSwitchStop: boolean;
}

/**
 * Only the compact form is animated; the labelled one swaps its text at once.
 */
function RouteEnd({ text, isStart, isSwitchStop }: EndProps) {
  const theme = useTheme();
  const side = !isStart && theme.style('text-right');
  if (isSwitchStop)
    return (
      <View style={theme.style('flex-1')}>
        <Text
          textKey={isStart ? texts.StartTerminus : texts.EndTerminus}
          type="body-6"
          tone="muted"
          numberOfLines={1}
          style={side}
        />
        <Text textWithoutTranslation={readable(text)} type="callout-1" numberOfLines={1} style={side} />
      </View>
    );
  // The start stands on the left and moves in from the right, the end the other way, so both names
  // come from the middle and leave towards it.
  return (
    <Animated.View
      entering={isStart ? FadeInRight : FadeInLeft}
      exiting={isStart ? FadeOutRight : FadeOutLeft}
      style={theme.style('flex-1')}
    >
      <Text
        textWithoutTranslation={readable(text)}
        type="body-7"
        tone="muted"
        numberOfLines={1}
        style={side}
      />
    </Animated.View>
  );
}

/** From where to where a route runs. A press turns it round. */
export function RouteDirection({
  start,
  end,
  isEnabled,
  isSwitchStop = false,
  onToggle,
  testID,
  ...spoken
}: RouteDirectionProps) {
  const theme = useTheme();
  // The labelled form wins: it shows the chevron whether or not the route can be turned.
  const Icon = isSwitchStop ? NarrowArrowRight : isEnabled ? ToggleBusRoute : NoToggleBusRoute;
  // The keys contain the names, so turning A–B into B–A mounts both ends anew, which is what sets
  // off their animations. The prefixes keep the keys apart when a route starts and ends at the
  // same stop. `isEnabled` changes the arrow only, so `onToggle` must itself cope with a press on
  // a one-way route.
  return (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="button"
      {...spoken}
      onPress={onToggle}
      style={theme.style(
        'flex-row items-center gap-3 px-4 rounded-xl bg-page',
        isSwitchStop ? 'h-15' : 'h-11',
      )}
    >
      <RouteEnd key={`from ${start}`} text={start} isStart isSwitchStop={isSwitchStop} />
      <View style={theme.style('w-9 h-8 items-center justify-center rounded-lg bg-surface')}>
        <Icon fill={theme.info} size={20} />
      </View>
      <RouteEnd key={`to ${end}`} text={end} isStart={false} isSwitchStop={isSwitchStop} />
    </Pressable>
  );
}
