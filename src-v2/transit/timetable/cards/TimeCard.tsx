/*
 * Lays out a single departure: the mode, stop and direction on top, the time and a countdown
 * below. On the platform it adds a check-in button and, for the subway, the picture of a train.
 * What the whole stack shares comes in through the look, and the part of it that the card doesn't
 * use itself is passed on to the countdown, which is also what calls for a refresh.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { ModeTile } from '../../modes/ModeIcon';
import { mapModeToTransitType } from '../../modes/modes';
import type { TimeTableInfo } from '../next-departures';
import { timetableTexts } from '../timetable-texts';
import { SubwayTrainSideView } from './SubwayTrainSideView';
import { type DisplayTimeType, Timer } from './Timer';

/** What all cards of a stack share. */
export interface TimeCardLook {
  /** On the platform ("preboarding") a card is large, and the rider checks in from it. */
  variant?: 'timetable' | 'preboarding';
  /**
   * Called from the button that only the preboarding variant shows.
   */
  checkIn?: () => void;
  source: string;
  towardsJunction?: string;
  refreshStack: () => void;
  displayTimeType: DisplayTimeType;
  isNightMode?: boolean;
}

interface TimeCardProps extends TimeCardLook {
  timeTableInfo: TimeTableInfo;
  /**
   * True for the first departure of the list, wherever its card lies in the stack. Its time is set
   * in the stronger tone.
   */
  isNextImmediate: boolean;
  /**
   * True while the card is in front. Elsewhere the check-in button is disabled, so that a
   * departure further back can't be checked in to.
   */
  isAccessible: boolean;
}

export function TimeCard({
  timeTableInfo,
  isNextImmediate,
  isAccessible,
  variant,
  checkIn,
  source,
  towardsJunction,
  ...timer
}: TimeCardProps) {
  const theme = useTheme();
  const { mode, time, formattedTime, infoTextKey, infoArgs } = timeTableInfo;
  // A missing variant counts as the plain timetable card.
  const isPreboarding = variant === 'preboarding';
  // At night both tones are the same, so the first departure's time no longer stands out by its
  // tone.
  const [tone, quietTone] = timer.isNightMode
    ? (['onInverse', 'onInverse'] as const)
    : (['text', 'muted'] as const);

  // The hidden overflow cuts off the rear of the train, which is drawn past the card's right edge.
  return (
    <View
      style={theme.style(
        'flex-1 justify-between p-4 rounded-3xl border overflow-hidden',
        timer.isNightMode ? 'bg-inverse border-muted' : 'bg-surface border-line',
      )}
    >
      <View style={theme.style('flex-row items-center gap-3')}>
        <ModeTile type={mapModeToTransitType(mode)} />
        <View style={theme.style('flex-1')}>
          <Text textWithoutTranslation={source} type="subhead-1" tone={tone} numberOfLines={1} />
          {!!towardsJunction && (
            <Text
              textKey={timetableTexts.TowardsStation}
              args={[towardsJunction]}
              type="body-4"
              tone={quietTone}
              numberOfLines={1}
            />
          )}
        </View>
      </View>
      {isPreboarding && mode === 'Subway' && <SubwayTrainSideView />}
      <View style={theme.style('flex-row items-end justify-between gap-3')}>
        <View style={theme.style('flex-1')}>
          <Text textKey={infoTextKey} args={infoArgs} type="body-4" tone={quietTone} numberOfLines={2} />
          <Text
            textWithoutTranslation={formattedTime}
            type="title"
            tone={isNextImmediate ? tone : quietTone}
          />
        </View>
        <Timer {...timer} targetTime={time} mode={mode} />
      </View>
      {isPreboarding && (
        <Button
          type={timer.isNightMode ? 'secondary' : 'primary'}
          textKey={timetableTexts.CheckInOnBoard}
          onPress={checkIn}
          disabled={!isAccessible}
          testID="time_card_check_in"
        />
      )}
    </View>
  );
}
