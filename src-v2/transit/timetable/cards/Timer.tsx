/*
 * Counts down to one departure, shows that it is due now, and after a stay that depends on the
 * mode asks the stack for fresh departures. The text is worked out anew each second from the
 * server's clock and not counted down, so it can't drift. When it becomes undefined, that both
 * switches the view and starts the wait.
 */
import { useEffect, useEffectEvent } from 'react';
import Animated, { FadeOut, ZoomIn } from 'react-native-reanimated';
import { twoDigits } from '@/app/time/date-texts';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { stayMsOf } from '../next-departures';
import { timetableTexts } from '../timetable-texts';

export type DisplayTimeType = 'timer' | 'timerWithJustMins';

interface TimerProps {
  targetTime: number;
  refreshStack: () => void;
  displayTimeType: DisplayTimeType;
  isNightMode?: boolean;
  mode: string;
}

const appearing = ZoomIn.springify().damping(40).stiffness(240).mass(1);
const going = FadeOut.duration(250);

/** Counts down to a departure. */
export function Timer({ targetTime, refreshStack, displayTimeType, isNightMode = false, mode }: TimerProps) {
  const t = useTranslate();
  const hasSeconds = displayTimeType === 'timer';
  const left = useEachSecond(() => {
    const seconds = Math.floor((targetTime - serverNow()) / 1000);
    // Less than a full second left already counts as now.
    if (seconds <= 0) return undefined;
    const minutes = Math.floor(seconds / 60);
    // 90 seconds left give 1 minute and 30 seconds or, without seconds, 2 minutes. Hours aren't
    // split off, so 75 minutes stay 75.
    return hasSeconds ? `${twoDigits(minutes)}:${twoDigits(seconds % 60)}` : twoDigits(minutes + 1);
  });

  // Undefined while the countdown runs, so the effect below waits only once the departure is due.
  // A new target that is due as well starts the wait again.
  const dueTime = left === undefined ? targetTime : undefined;
  // Keeps a new refreshStack function from restarting the wait, and still calls the latest one.
  const refresh = useEffectEvent(refreshStack);
  useEffect(() => {
    if (dueTime === undefined) return;
    const timer = setTimeout(() => refresh(), stayMsOf(mode));
    return () => clearTimeout(timer);
  }, [dueTime, mode]);

  if (left === undefined) {
    return (
      <Animated.View key="now" entering={appearing} exiting={going}>
        <Text
          textKey={timetableTexts.Now}
          type="title-800"
          style={{ color: isNightMode ? '#00C81E' : '#09941E' }}
        />
      </Animated.View>
    );
  }
  const tone = isNightMode ? 'onInverse' : 'text';
  // The two views have different keys, so React swaps them and the entering and exiting animations
  // run.
  return (
    <Animated.View
      key="countdown"
      entering={appearing}
      exiting={going}
      accessible
      role="timer"
      accessibilityLabel={hasSeconds ? left : t(timetableTexts.MinutesLeftLabel, [Number(left)])}
      style={tailwind.style('items-center')}
    >
      <Text
        textWithoutTranslation={left}
        type="title-800"
        tone={tone}
        style={{ fontVariant: ['tabular-nums'] }}
      />
      <Text textKey={timetableTexts.Mins} type="body-6" tone={tone} />
    </Animated.View>
  );
}
