/*
 * Draws a list of steps as a vertical timeline. Each row gets its neighbours and paints two pieces
 * of the line: the one above its circle and the one below. The lower piece of a row and the upper
 * piece of the next ask for the colour of the same pair of steps, so they join without a change of
 * colour. Nothing here keeps state; progress is read from the steps alone.
 */
import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';

const [GREEN, RED, LIGHT, DARK] = ['#09941E', '#DC2626', '#E3E5E9', '#4B5563'];
const EXCLAMATION = ['M12 6v7', 'M12 18h.01'];

/**
 * The keys of this table are the statuses that a step may have, so an entry added here widens the
 * step type as well. A pending step has no glyph and stays an empty circle.
 */
const markers = {
  complete: { color: GREEN, glyph: 'check' },
  error: { color: RED, glyph: 'close' },
  active: { color: '#F5B019', glyph: EXCLAMATION },
  current: { color: '#2C2F3A', glyph: ['M12 19a7 7 0 100-14 7 7 0 000 14z'] },
  alert: { color: RED, glyph: EXCLAMATION },
  pending: { color: LIGHT, glyph: undefined },
} as const;

export interface TrackerStep {
  status: keyof typeof markers;
  titleTextKey: AnyTextKey;
  titleArgs?: readonly TranslationArg[];
  descriptionTextKey?: AnyTextKey;
  descriptionArgs?: readonly TranslationArg[];
  /**
   * Drawn below the description. A false or missing value draws nothing, so callers may pass a
   * condition directly.
   */
  customContent?: ReactNode;
}

/**
 * The order of the checks matters, since a problem ahead wins over a finished step behind. For
 * complete, complete, error the first join is green and the second red. From complete to active it
 * is dark, and from any step to a pending one light.
 */
function lineColor(from: TrackerStep | undefined, to: TrackerStep | undefined) {
  // The first step has nothing above it and the last nothing below. The piece is still laid out,
  // only unseen, so that the circles stay level with their titles.
  if (!from || !to) return 'transparent';
  if (to.status === 'error' || to.status === 'alert') return RED;
  if (from.status === 'complete' && to.status === 'complete') return GREEN;
  return to.status === 'pending' ? LIGHT : DARK;
}

interface TimelineStepProps {
  step: TrackerStep;
  previous?: TrackerStep;
  next?: TrackerStep;
  hasDivider: boolean;
}

function TimelineStep({ step, previous, next, hasDivider }: TimelineStepProps) {
  const theme = useTheme();
  const { color, glyph } = markers[step.status];
  // Rows other than the last have a minimum height, so the line between two circles stays visible
  // even under a short title. The lower piece flexes, so it grows with long descriptions or custom
  // content.
  return (
    <View testID={`step-${step.status}`} style={theme.style('flex-row gap-3', next && 'min-h-[70px]')}>
      <View aria-hidden style={theme.style('items-center')}>
        <View style={{ width: 2, height: 8, backgroundColor: lineColor(previous, step) }} />
        <View
          style={[
            theme.style('w-5 h-5 rounded-full items-center justify-center'),
            { backgroundColor: color },
          ]}
        >
          {glyph && <LineIcon name={glyph} size={13} strokeWidth={3.5} color="#FFFFFF" />}
        </View>
        <View style={{ width: 2, flex: 1, backgroundColor: lineColor(step, next) }} />
      </View>
      <View style={theme.style('flex-1 gap-0.5 pt-2', next && 'pb-2', hasDivider && 'border-b border-line')}>
        <Text
          textKey={step.titleTextKey}
          args={step.titleArgs}
          type="body-1"
          tone={step.status === 'error' ? 'danger' : step.status === 'pending' ? 'muted' : 'text'}
          numberOfLines={2}
        />
        {step.descriptionTextKey && (
          <Text textKey={step.descriptionTextKey} args={step.descriptionArgs} type="body-4" tone="muted" />
        )}
        {step.customContent}
      </View>
    </View>
  );
}

interface StatusTrackerProps {
  steps: readonly TrackerStep[];
  /**
   * On unless the caller turns it off. The last step gets no divider in either case: of 3 steps
   * only the first two can have one.
   */
  showDividers?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Steps one below the other, joined by a line that shows how far things have come. */
export const StatusTracker = ({ steps, showDividers = true, style }: StatusTrackerProps) => (
  <View style={style}>
    {steps.map((step, i) => (
      <TimelineStep
        // biome-ignore lint/suspicious/noArrayIndexKey: two steps may have one title
        key={`${step.titleTextKey}-${i}`}
        step={step}
        previous={steps[i - 1]}
        next={steps[i + 1]}
        hasDivider={showDividers && i < steps.length - 1}
      />
    ))}
  </View>
);
