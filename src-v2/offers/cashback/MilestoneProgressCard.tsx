/*
 * Frames a compact milestone track in a tinted card and, if a hint is given, adds it under a
 * dashed line. The tint needs a size in numbers, so the card measures itself on layout and draws
 * the gradient on a later render. The hint is translated once and used both as visible text and as
 * the label read out for the whole row.
 */
import { useState } from 'react';
import { View } from 'react-native';
import Svg, { Defs, Line, LinearGradient, Rect, Stop } from 'react-native-svg';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { MilestoneTrack } from '../milestones/MilestoneTrack';
import type { OfferMilestones } from '../milestones/milestones';

interface MilestoneProgressCardProps extends OfferMilestones {
  /**
   * Without a key, the dashed line and the info row are both left out, and hintArgs has no effect.
   */
  hintTextKey?: AnyTextKey;
  hintArgs?: readonly TranslationArg[];
  testID: string;
}

/** Tints the card light blue, from its middle to its far corner. */
const Tint = ({ width, height }: { width: number; height: number }) => (
  <Svg width={width} height={height} style={{ position: 'absolute' }}>
    <Defs>
      <LinearGradient id="tint" x1="0" y1="0" x2="1" y2="1">
        <Stop offset="0.5" stopColor="#FFFFFF" stopOpacity={0} />
        <Stop offset="1" stopColor="#DCEBFD" />
      </LinearGradient>
    </Defs>
    <Rect width={width} height={height} fill="url(#tint)" />
  </Svg>
);

/** The milestones of an offer, with what the rider should know about the money. */
export function MilestoneProgressCard(props: MilestoneProgressCardProps) {
  const { steps, completedMessage, hintTextKey, hintArgs, testID } = props;
  const t = useTranslate();
  const theme = useTheme();
  // Starts at zero, which holds the tint back until the first layout has been measured.
  const [size, setSize] = useState({ width: 0, height: 0 });
  // Stays undefined when there is no key, so the translator is not called for nothing.
  const hint = hintTextKey && t(hintTextKey, hintArgs);
  return (
    <View
      testID={testID}
      onLayout={({ nativeEvent: { layout } }) => {
        // The state is set only when a side has changed. A new object would otherwise cause a
        // render on each layout event, even for the same size. The tint is absolutely positioned,
        // so drawing it does not alter the size being measured.
        if (layout.width !== size.width || layout.height !== size.height)
          setSize({ width: layout.width, height: layout.height });
      }}
      style={theme.style('rounded-2xl bg-surface border border-line p-4 gap-3 overflow-hidden')}
    >
      {size.width > 0 && size.height > 0 && <Tint {...size} />}
      <MilestoneTrack
        steps={steps}
        showMessage
        highlightNext={false}
        completedMessage={completedMessage}
        size="compact"
        testID={`${testID}-milestones`}
      />
      {hint && (
        <>
          <Svg width="100%" height={1}>
            <Line x2="100%" stroke={theme.line} strokeWidth={2} strokeDasharray="6 5" />
          </Svg>
          <View
            accessible
            role="img"
            aria-label={hint}
            style={theme.style('flex-row justify-center gap-1.5')}
          >
            <LineIcon name="info" size={16} color={theme.muted} />
            <Text
              textWithoutTranslation={hint}
              type="body-4"
              tone="muted"
              numberOfLines={2}
              style={theme.style('shrink text-center')}
            />
          </View>
        </>
      )}
    </View>
  );
}
