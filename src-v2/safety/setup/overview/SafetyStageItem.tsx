/*
 * Draws one pressable row of the safety overview, with an optional line of text below it. What it
 * shows follows from its props; the only value it keeps is the scale of the pulse. Completion
 * replaces the "Required" badge with a check mark, so the two never appear together.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withSpring,
} from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { TouchableOpacity } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { type SafetyIcon, TintedIcon } from '../art/safety-icons';
import { setupTexts } from '../setup-texts';

/**
 * The damping of 12 is below the critical value of 2 × √60, about 15.5, so the row swings slightly
 * past its target before it settles.
 */
const spring = { mass: 1, damping: 12, stiffness: 60 };

interface SafetyStageItemProps {
  title: string;
  /** A drawing, or a picture's name or address. */
  icon: SafetyIcon | string;
  /**
   * Where this is left out, the row counts as not completed, and showBadge alone decides about the
   * badge.
   */
  isCompleted?: boolean;
  /**
   * An empty text draws no line. It is turned into false first, so that no bare string ends up
   * outside a Text.
   */
  subtitleText?: string;
  /** Pulses three times. */
  highlighted?: boolean;
  /** Says "Required" until the stage is completed. */
  showBadge?: boolean;
  onPress(): void;
}

export function SafetyStageItem({
  title,
  icon,
  isCompleted,
  subtitleText,
  highlighted,
  showBadge,
  onPress,
}: SafetyStageItemProps) {
  const theme = useTheme();
  const t = useTranslate();
  const scale = useSharedValue(1);
  // Each of the three rounds springs to 1.04 and back to 1, so the row ends at its normal size.
  // The effect runs on mount and when highlighted changes. Turning it off starts no new pulse, but
  // doesn't cut short one that is running.
  useEffect(() => {
    if (highlighted) scale.set(withRepeat(withSequence(withSpring(1.04, spring), withSpring(1, spring)), 3));
  }, [highlighted, scale]);
  // Reading the shared value in here updates the style without rendering the component again. A
  // transform doesn't affect layout, so the rows around it stay in place.
  const pulsing = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));

  return (
    <Animated.View style={pulsing}>
      <TouchableOpacity
        testID="safety-stage-item"
        eventName="safety-stage-item"
        accessibilityRole="button"
        activeOpacity={0.7}
        onPress={onPress}
        style={theme.style('flex-row items-center gap-3 p-4 rounded-2xl border border-line bg-surface')}
      >
        <View style={theme.style('w-11 h-11 items-center justify-center rounded-full bg-warningSoft')}>
          {typeof icon === 'string' ? (
            <Image image={icon} style={theme.style('w-6 h-6')} />
          ) : (
            <TintedIcon icon={icon} size={24} color={theme.warning} />
          )}
        </View>
        <View style={theme.style('flex-1 flex-row flex-wrap items-center gap-x-2')}>
          <Text
            textWithoutTranslation={title}
            type="subhead-1"
            numberOfLines={2}
            style={theme.style('shrink')}
          />
          {showBadge && !isCompleted && (
            <Text
              textKey={setupTexts.Required}
              type="body-7"
              tone="danger"
              style={theme.style('px-2 py-0.5 rounded-full bg-dangerSoft')}
            />
          )}
        </View>
        {isCompleted && (
          <View
            testID="stage-completed"
            role="img"
            aria-label={t(setupTexts.StageIsSetUp)}
            style={theme.style('w-6 h-6 items-center justify-center rounded-full bg-success')}
          >
            <LineIcon name="check" size={14} strokeWidth={3} color={theme.onInverse} />
          </View>
        )}
        <LineIcon name="chevron-right" size={20} color={theme.faint} />
      </TouchableOpacity>
      {!!subtitleText && (
        <Text
          textWithoutTranslation={subtitleText}
          type="body-4"
          tone="muted"
          style={theme.style('px-4 pt-1')}
        />
      )}
    </Animated.View>
  );
}
