import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { BoldCheck, Lock } from './glyphs';
import { type MilestoneTrackProps, useMilestoneTrack } from './milestone-track';

/** More steps than this become one bar: their marks would no longer fit side by side. */
const MOST_MARKS = 10;
const diameters = { compact: 24, regular: 30 };
const CARET = 8;

type Track = ReturnType<typeof useMilestoneTrack>;

/** One step, between the two halves of the line that lead through it. */
function Step({ track, index }: { track: Track; index: number }) {
  const theme = useTheme();
  const { steps, size, leadInDone, progressEnd, currentIndex } = track;
  const diameter = diameters[size];
  const isUnlocked = steps[index]?.unlocked;
  const half = (isDone: boolean, isThere = true) => (
    <View style={[theme.style('flex-1 h-1', isThere && (isDone ? 'bg-success' : 'bg-line'))]} />
  );
  return (
    <View style={theme.style('flex-1 flex-row items-center')}>
      {half(index === 0 ? leadInDone : index <= progressEnd)}
      <View
        style={[
          theme.style('rounded-full items-center justify-center border-2'),
          theme.style(
            isUnlocked ? 'bg-success border-success' : 'bg-surface',
            !isUnlocked && (index === currentIndex ? 'border-success' : 'border-line'),
          ),
          { width: diameter, height: diameter },
        ]}
      >
        {isUnlocked ? (
          <BoldCheck size={diameter * 0.55} fill={theme.onInverse} />
        ) : (
          <Lock size={diameter * 0.5} fill={index === currentIndex ? theme.success : theme.faint} />
        )}
      </View>
      {half(index < progressEnd, index < steps.length - 1)}
    </View>
  );
}

function Bar({ track: { steps, latestUnlocked } }: { track: Track }) {
  const theme = useTheme();
  return (
    <View style={theme.style('h-2 rounded-full bg-line overflow-hidden')}>
      <View
        style={[theme.style('h-2 bg-success'), { width: `${((latestUnlocked + 1) / steps.length) * 100}%` }]}
      />
    </View>
  );
}

/** How far the rider has come with an offer that can be used several times. */
export function MilestoneTrack(props: MilestoneTrackProps) {
  const theme = useTheme();
  const track = useMilestoneTrack(props);
  const { steps, testID, message, showCaret, latestUnlocked, progressLabel } = track;
  const hasMarks = steps.length <= MOST_MARKS;
  return (
    <View testID={testID} accessible role="img" aria-label={progressLabel} style={theme.style('gap-2')}>
      {hasMarks ? (
        <View style={theme.style('flex-row')}>
          {steps.map((_, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: steps never change places
            <Step key={index} track={track} index={index} />
          ))}
        </View>
      ) : (
        <Bar track={track} />
      )}
      {message !== '' && (
        <View>
          {showCaret && hasMarks && (
            <View
              style={[
                theme.style('absolute bg-successSoft'),
                { left: `${((latestUnlocked + 0.5) / steps.length) * 100}%`, width: CARET, height: CARET },
                { top: -CARET / 2, marginLeft: -CARET / 2, transform: [{ rotate: '45deg' }] },
              ]}
            />
          )}
          <View style={theme.style('rounded-lg px-3 py-1.5 bg-successSoft')}>
            <Text
              textWithoutTranslation={message}
              type="body-5"
              tone="success"
              style={theme.style('text-center')}
            />
          </View>
        </View>
      )}
    </View>
  );
}
