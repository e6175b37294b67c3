/*
 * Lays the departures out as a stack of swipeable cards and keeps track of which one is in front.
 * A swipe and a press on the dots both end in the same step, which moves the front on by one and
 * sends the old front card to the back. The cards share one animated value, through which the
 * front card's drag lifts those behind it.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { Pressable } from '@/design/press/pressables';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { TimeTableInfo } from '../next-departures';
import { timetableTexts } from '../timetable-texts';
import { PEEK, SwipeCard } from './SwipeCard';
import { TimeCard, type TimeCardLook } from './TimeCard';

interface StackedTimeCardsProps extends TimeCardLook {
  timeTableInfoList: readonly TimeTableInfo[];
  swipeDisabled?: boolean;
}

/**
 * The next departures as a stack that fills its box. The dots under it do what a
 * swipe does, for those who can't.
 */
export function StackedTimeCards({
  timeTableInfoList: list,
  swipeDisabled = false,
  ...look
}: StackedTimeCardsProps) {
  const t = useTranslate();
  const theme = useTheme();
  const stackPosition = useSharedValue(0);
  // The front is stored with the list it belongs to. When another list array comes in, the two no
  // longer match and the first departure is in front again, in the same render and without an
  // effect.
  const [turned, setTurned] = useState({ list, front: 0 });
  const front = turned.list === list ? turned.front : 0;
  const showNext = () => setTurned({ list, front: (front + 1) % list.length });
  const canTurn = !swipeDisabled && list.length > 1;
  // With three cards and front 1, the places are 2, 0 and 1. Adding the length keeps the remainder
  // from going negative. The id is built from the index and not the place, so a card stays mounted
  // when the stack turns and can finish its animation at the back.
  const entries = list.map((info, index) => ({
    info,
    index,
    id: `card-${index}-${info.mode}`,
    place: (index - front + list.length) % list.length,
  }));

  return (
    <View style={theme.style('flex-1')}>
      <View testID="time_cards" style={{ flex: 1, marginBottom: 2 * PEEK }}>
        {entries.map(({ id, info, index, place }) => (
          <SwipeCard
            key={id}
            disabled={!canTurn}
            stackPosition={stackPosition}
            cardIndex={place}
            onCardSwiped={showNext}
          >
            <TimeCard
              {...look}
              timeTableInfo={info}
              isNextImmediate={index === 0}
              isAccessible={place === 0}
            />
          </SwipeCard>
        ))}
      </View>
      {canTurn && (
        <Pressable
          onPress={showNext}
          accessibilityRole="button"
          accessibilityLabel={t(timetableTexts.ShowNextDeparture)}
          testID="time_cards_next"
          eventName="time_cards_next"
          hitSlop={10}
          style={theme.style('self-center flex-row items-center gap-1.5 h-7 px-6')}
        >
          {entries.map(({ id, place }) => (
            <View
              key={id}
              style={theme.style('h-1.5 rounded-full', place === 0 ? 'w-4 bg-text' : 'w-1.5 bg-faint')}
            />
          ))}
        </Pressable>
      )}
    </View>
  );
}
