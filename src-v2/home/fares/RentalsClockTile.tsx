/*
 * Draws a tile with a clock face that opens the rentals when pressed. The clock takes its time
 * from useMinute, and the functions of clock-face turn that into the arc, the angles of the hands
 * and the positions of the numbers. Arc and hands are SVG; the numbers are text views laid over it
 * in the same coordinates. The face is hidden from screen readers, which leaves the tile's two
 * texts to describe it.
 */
import { View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { useMinute } from '@/app/time/use-each-second';
import { LineIcon } from '@/design/icons/LineIcon';
import { cardShadow } from '@/design/lists/card-shadow';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { triggerHomeAction } from '../actions/home-actions';
import { arcPath, CLOCK_SIZE, hourHandAngle, hourNumbers, minuteHandAngle } from './clock-face';
import { fareTexts as texts } from './fare-texts';

/**
 * The side of the box around each number. Half of it, 13, is taken off both coordinates to centre
 * the box on its point: the 12 lies at 64, 20, so its box starts at 51, 7.
 */
const NUMBER_BOX = 26;
const INK = '#3E3A3F';
const C = CLOCK_SIZE / 2;

/**
 * The hands are drawn in a rest position and turned about the centre. The hour hand rests pointing
 * up, from y 40 to 68; the minute hand rests pointing right, from x 60 to 94, which is why
 * minuteHandAngle takes off 90 degrees.
 */
function Clock() {
  // One date serves the whole render, so that arc, hands and numbers agree on the time.
  const now = new Date(useMinute());
  return (
    <View aria-hidden style={{ width: CLOCK_SIZE, height: CLOCK_SIZE }}>
      <Svg width={CLOCK_SIZE} height={CLOCK_SIZE} style={{ position: 'absolute' }}>
        <Path
          d={arcPath(now)}
          fill="none"
          stroke="#FFEF74"
          strokeWidth={27}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
        <Rect
          x={C - 3}
          y={C - 24}
          width={6}
          height={28}
          rx={3}
          fill={INK}
          transform={`rotate(${hourHandAngle(now)} ${C} ${C})`}
        />
        <Rect
          x={C - 4}
          y={C - 2}
          width={34}
          height={4}
          rx={2}
          fill="#8E8E8E"
          transform={`rotate(${minuteHandAngle(now)} ${C} ${C})`}
        />
        <Circle cx={C} cy={C} r={5} fill={INK} />
        <Circle cx={C} cy={C} r={2} fill="#FFFFFF" />
      </Svg>
      {hourNumbers(now).map(({ hour, x, y, isMarked }) => (
        <View
          key={hour}
          style={{
            position: 'absolute',
            left: x - NUMBER_BOX / 2,
            top: y - NUMBER_BOX / 2,
            width: NUMBER_BOX,
            height: NUMBER_BOX,
            alignItems: 'center',
            justifyContent: 'center',
            opacity: isMarked ? 1 : 0.3,
          }}
        >
          <Text
            textWithoutTranslation={hour}
            type="callout-2"
            numberOfLines={1}
            style={{ color: isMarked ? INK : '#8E8E8E' }}
          />
        </View>
      ))}
    </View>
  );
}

/** The way to rentals of any length: a clock with the coming hours marked. */
export function RentalsClockTile() {
  const theme = useTheme();
  return (
    <Pressable
      testID="home_rentals_clock"
      eventName="home_rentals_clock"
      accessibilityRole="button"
      onPress={() => void triggerHomeAction('navigateTo', { actionData: 'extendedBookingNavigator' })}
      style={[theme.style('mx-5 mt-6 p-4 rounded-[22px] bg-surface flex-row items-center gap-4'), cardShadow]}
    >
      <Clock />
      <View style={theme.style('flex-1 gap-1')}>
        <Text textKey={texts.RentalsTile} type="title-3" />
        <Text textKey={texts.RentalsByTheHour} type="body-1" tone="muted" />
      </View>
      <LineIcon name="chevron-right" size={20} color={theme.muted} />
    </Pressable>
  );
}
