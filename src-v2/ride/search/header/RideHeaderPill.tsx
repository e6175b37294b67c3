/*
 * Draws the pill at the top of the ride screen, with pickup above drop and, if a schedule is
 * given, a segment for the time. The places are built once and put into either a button or a plain
 * label, depending on whether a press handler came along. The pill holds no state: presses go to
 * the caller's handlers, and the texts follow the props.
 */
import { useWindowDimensions, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { RIDE_HEADER_PILL_HEIGHT_DP } from '../map/estimates-sheet-stops';
import type { RideSchedule } from '../time/schedule-for';

const texts = defineTexts({
  RideHeaderPlaces: 'Pickup and drop: {0}, {1}',
  EditPickupAndDrop: 'Edit pickup and drop',
  LeavingNow: 'Now',
  RideLeavingNow: 'Leaving now',
  RideScheduledFor: 'Ride scheduled for {0}',
  ChangeRideTime: 'Change the time of the ride',
});

/** Below this width the time is a mere sign, so that the places can be read. */
const ROOM_FOR_TIME = 360;

/**
 * Pressed feedback shared by both buttons, so that they dim alike.
 */
const dimmed = (pressed: boolean) => ({ opacity: pressed ? 0.6 : 1 });

function ScheduleSegment({ schedule, onPress }: { schedule: RideSchedule; onPress?(): void }) {
  const t = useTranslate();
  const theme = useTheme();
  // A width of exactly 360 still has room. At 320 a scheduled ride shows only the calendar and the
  // chevron, while the short text for leaving now stays.
  const hasRoom = useWindowDimensions().width >= ROOM_FOR_TIME;
  // Undefined stands for leaving now. Colours, icon, divider and spoken text all depend on this
  // one value, so they can't disagree.
  const label = schedule.kind === 'at' ? schedule.label : undefined;
  // The tone has to change together with the dark or light background chosen in `shape` below, or
  // text and icons would lose their contrast.
  const tone = label ? 'onInverse' : 'text';
  const shape = theme.style(
    'flex-row items-center gap-1 h-9 px-2.5 me-1 rounded-full',
    label && 'bg-inverse',
  );
  return (
    <View style={theme.style('flex-row items-center')}>
      {!label && <View style={theme.style('w-px h-[22px] bg-line')} />}
      <Pressable
        testID="ride_header_schedule"
        eventName="ride_header_schedule"
        eventProps={{ scheduled: !!label }}
        accessibilityRole="button"
        accessibilityLabel={label ? t(texts.RideScheduledFor, [label]) : t(texts.RideLeavingNow)}
        accessibilityHint={t(texts.ChangeRideTime)}
        hitSlop={4}
        onPress={onPress}
        style={({ pressed }) => [shape, dimmed(pressed)]}
      >
        <LineIcon name={label ? 'calendar' : 'clock'} size={16} color={theme[tone]} />
        {(hasRoom || !label) && (
          <Text textWithoutTranslation={label ?? t(texts.LeavingNow)} type="body-7" tone={tone} />
        )}
        <LineIcon name="chevron-down" size={14} color={theme[tone]} />
      </Pressable>
    </View>
  );
}

interface RideHeaderPillProps {
  pickupTitle: string;
  dropTitle: string;
  /**
   * Without it the pill shows the places only, and `onPressSchedule` has no effect.
   */
  schedule?: RideSchedule;
  /**
   * Without it the places can't be pressed and are announced as an image, not as a button.
   */
  onPressPlaces?(): void;
  onPressSchedule?(): void;
}

/** From where to where, and when. */
export function RideHeaderPill({
  pickupTitle,
  dropTitle,
  schedule,
  onPressPlaces,
  onPressSchedule,
}: RideHeaderPillProps) {
  const t = useTranslate();
  const theme = useTheme();
  // Read out in place of the two titles, which are hidden from screen readers so that they aren't
  // announced twice.
  const label = t(texts.RideHeaderPlaces, [pickupTitle, dropTitle]);
  // Where so much doesn't fit beside the time, that goes below.
  const shape = [
    theme.style('grow shrink justify-center px-4'),
    { height: RIDE_HEADER_PILL_HEIGHT_DP, flexBasis: 100 },
  ];
  const places = (
    <View aria-hidden>
      <View style={theme.style('flex-row items-center gap-2')}>
        <View style={theme.style('w-2 h-2 rounded-full bg-success')} />
        <Text
          textWithoutTranslation={pickupTitle}
          type="body-11"
          tone="muted"
          numberOfLines={1}
          style={theme.style('shrink')}
        />
      </View>
      <View style={theme.style('flex-row items-center gap-2')}>
        <View style={theme.style('w-2 h-2 rounded-sm bg-danger')} />
        <Text
          textWithoutTranslation={dropTitle}
          type="body-5"
          numberOfLines={1}
          style={theme.style('shrink')}
        />
      </View>
    </View>
  );
  // The places start from a width of 100 and grow into what is left, so the time wraps only when
  // it doesn't fit beside those 100. Half the height of one row as radius makes the ends round.
  return (
    <View
      testID="ride_header_pill"
      style={[
        theme.style('flex-row flex-wrap items-center bg-surface'),
        floatingShadow,
        { borderRadius: RIDE_HEADER_PILL_HEIGHT_DP / 2 },
      ]}
    >
      {onPressPlaces ? (
        <Pressable
          testID="ride_header_places"
          eventName="ride_header_places"
          accessibilityRole="button"
          accessibilityLabel={label}
          accessibilityHint={t(texts.EditPickupAndDrop)}
          onPress={onPressPlaces}
          style={({ pressed }) => [shape, dimmed(pressed)]}
        >
          {places}
        </Pressable>
      ) : (
        <View
          testID="ride_header_places_label"
          accessible
          role="img"
          accessibilityLabel={label}
          style={shape}
        >
          {places}
        </View>
      )}
      {schedule && <ScheduleSegment schedule={schedule} onPress={onPressSchedule} />}
    </View>
  );
}
