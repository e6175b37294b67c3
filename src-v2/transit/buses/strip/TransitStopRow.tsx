/*
 * Draws one stop of a route as a name with an optional title above and a time beside it. The
 * stop's roles decide two separate things: whether it is one of the rider's own, which brings the
 * title, the larger type and the subtitle, and whether its name is highlighted. The highlight is a
 * shared value from 0 to 1 that a spring moves and an animated style turns into a colour. The
 * whole row is read out as one label, built from the same title and time.
 */
import { use, useEffect } from 'react';
import { View } from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';
import { typography } from '@/design/styling/typography';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { isRightToLeft } from '@/i18n/right-to-left';
import { type AnyTextKey, CurrentLanguage, useTranslate } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { alignRight } from '@/platform/text-direction/align-right';
import { buildStopRowLabel } from './spoken-labels';
import { stripTexts as texts } from './strip-texts';
import { getDestinationLabel } from './track-parts';

const HIGHLIGHT_SPRING = { damping: 10, mass: 1, stiffness: 100 };

/** What a list says of the rider's own two stops, and how it colours the names. */
export interface StopRowLook {
  destinationStopTitleTextKey?: AnyTextKey;
  destinationStopTitleArgs?: readonly TranslationArg[];
  destinationStopSubtitle?: string;
  boardingStopTitleTextKey?: AnyTextKey;
  boardingStopTitleArgs?: readonly TranslationArg[];
  boardingStopSubtitle?: string;
  /**
   * Changes only the title that is seen at the destination; the spoken label keeps the
   * destination's own title.
   */
  nextLegMetroLineColor?: string;
  /**
   * Takes the highlight from the stop before the destination, unless the vehicle is there or it is
   * also one of the rider's stops.
   */
  disablePreDestinationHighlight?: boolean;
  stopNameBaseColor?: string;
  stopNameHighlightColor?: string;
}

interface TransitStopRowProps extends StopRowLook {
  stop: { stopName: string };
  isBoarded: boolean;
  isCurrent: boolean;
  isPreDestination: boolean;
  isDestination: boolean;
  etaTime?: string;
}

export function TransitStopRow({
  stop,
  isBoarded,
  isCurrent,
  isPreDestination,
  isDestination,
  etaTime,
  ...look
}: TransitStopRowProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { stopNameBaseColor: base = theme.muted, stopNameHighlightColor: strong = theme.text } = look;
  const isFromRight = isRightToLeft(use(CurrentLanguage));
  const isRiders = isBoarded || isDestination;
  const isHighlighted = isRiders || isCurrent || (isPreDestination && !look.disablePreDestinationHighlight);
  // Starts at the final value, so a row mounts in its right colour. Later changes go through the
  // effect, which springs from wherever the value is, even in the middle of an earlier change.
  const highlight = useSharedValue(Number(isHighlighted));
  useEffect(
    () => highlight.set(withSpring(Number(isHighlighted), HIGHLIGHT_SPRING)),
    [highlight, isHighlighted],
  );
  const nameColor = useAnimatedStyle(() => ({
    color: interpolateColor(highlight.get(), [0, 1], [base, strong]),
  }));

  // The destination wins if a stop is both. Stops that are neither also get the boarding texts
  // here, so both uses below must check `isRiders`.
  const [titleKey, titleArgs, subtitle] = isDestination
    ? [
        look.destinationStopTitleTextKey ?? texts.YourDestinationStop,
        look.destinationStopTitleArgs,
        look.destinationStopSubtitle,
      ]
    : [
        look.boardingStopTitleTextKey ?? texts.BoardingPoint,
        look.boardingStopTitleArgs,
        look.boardingStopSubtitle,
      ];
  const sectionTitle = isRiders ? t(titleKey, titleArgs) : '';
  // The rider's stops prefer their subtitle to the arrival time. Only a missing subtitle falls
  // back: an empty one stays empty and leaves the row without a time.
  const time = (isRiders ? subtitle : undefined) ?? etaTime;

  // `accessible` joins the row into one element for screen readers, so the label must carry the
  // title and time as well as the name.
  return (
    <View
      accessible
      role="group"
      accessibilityLabel={buildStopRowLabel({ stopName: stop.stopName, sectionTitle, time })}
      style={theme.style('flex-row items-end gap-3 py-3 border-b border-line')}
    >
      <View style={theme.style('flex-1')}>
        {isDestination
          ? getDestinationLabel(sectionTitle, look.nextLegMetroLineColor)
          : isBoarded && <Text textWithoutTranslation={sectionTitle} type="body-7" tone="muted" />}
        <Animated.Text
          numberOfLines={1}
          allowFontScaling={false}
          style={[typography[isRiders ? 'callout' : 'body-1'], nameColor, isFromRight && alignRight]}
        >
          {stop.stopName}
        </Animated.Text>
      </View>
      {!!time && (
        <Text
          textWithoutTranslation={time}
          type={isRiders ? 'callout-1' : 'body-4'}
          tone={isRiders ? 'text' : 'muted'}
        />
      )}
    </View>
  );
}
