/*
 * Draws the two controls that narrow down a list of shuttle trips: a row of day chips that scrolls
 * sideways, and a switch between morning and evening. Neither keeps a choice of its own. A press
 * only calls back, and the mark moves when the parent passes the new choice in.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { shuttleTexts as texts } from '../shuttle-texts';
import type { DateTab, TripPeriod } from './trip-list';
import * as layout from './trip-selection-layout';

/**
 * A day is known by its tab's `value`: it is compared with `selectedDateLabel`, handed to
 * `onSelectDate` and used as the React key, so it must differ from day to day. With an undefined
 * label no chip is marked.
 */
interface ShuttleDateStripProps {
  dateTabs: readonly DateTab[];
  selectedDateLabel: string | undefined;
  onSelectDate(label: string): void;
}

/** The days on which shuttles run. */
export function ShuttleDateStrip({ dateTabs, selectedDateLabel, onSelectDate }: ShuttleDateStripProps) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={styles.chips}
    >
      {dateTabs.map(({ value, month, day, weekday }) => {
        const isSelected = value === selectedDateLabel;
        // For day and weekday. The month has its own tone, 'danger', until the chip is selected;
        // on the inverse background all three share 'onInverse'.
        const tone = isSelected ? 'onInverse' : 'text';
        return (
          <ScalePressable
            key={value}
            testID={`shuttle-date-${value}`}
            eventName="shuttle-date-tab"
            accessibilityLabel={t(texts.ShuttleDateTabA11y, [month, day, weekday])}
            aria-pressed={isSelected}
            onPress={() => onSelectDate(value)}
            style={[
              styles.chip,
              theme.style(isSelected ? 'bg-inverse border-inverse' : 'bg-surface border-line'),
            ]}
          >
            <Text
              textWithoutTranslation={month}
              type="sub-body-700"
              tone={isSelected ? 'onInverse' : 'danger'}
            />
            <Text textWithoutTranslation={day} type="subhead-800" tone={tone} />
            <Text textWithoutTranslation={weekday} type="sub-body-600" tone={tone} />
          </ScalePressable>
        );
      })}
    </ScrollView>
  );
}

/**
 * One of the two periods is always chosen. Pressing the chosen one calls `onSelectPeriod` too, so
 * the parent can lead back to that period's first trip.
 */
interface ShuttlePeriodToggleProps {
  tripPeriod: TripPeriod;
  onSelectPeriod(period: TripPeriod): void;
}

/**
 * A fixed colour for the sun of the chosen morning; the moon and the unchosen icons take theirs
 * from the theme.
 */
const SUN = '#D97800';

/** Leads to the first trip of the morning or of the evening. */
export function ShuttlePeriodToggle({ tripPeriod, onSelectPeriod }: ShuttlePeriodToggleProps) {
  const theme = useTheme();
  // Draws one half. `flex-1` goes on the container, the outer box that shares the row, so both
  // halves are equally wide; the inner style only paints the chosen one.
  const segment = (period: TripPeriod) => {
    const isSelected = period === tripPeriod;
    const isMorning = period === 'morning';
    return (
      <ScalePressable
        testID={`shuttle-period-${period}`}
        eventName="shuttle-period-toggle"
        aria-pressed={isSelected}
        onPress={() => onSelectPeriod(period)}
        containerStyle={theme.style('flex-1')}
        style={[styles.segment, theme.style(isSelected && 'bg-surface')]}
      >
        <LineIcon
          name={isMorning ? 'sun' : 'moon'}
          size={18}
          color={isSelected ? (isMorning ? SUN : theme.text) : theme.muted}
        />
        <Text
          textKey={isMorning ? texts.MorningTrips : texts.EveningTrips}
          type={isSelected ? 'body-700' : 'body-2'}
          tone={isSelected ? 'text' : 'muted'}
        />
      </ScalePressable>
    );
  };
  return (
    <View style={[styles.track, theme.style('bg-fill')]}>
      {segment('morning')}
      {segment('evening')}
    </View>
  );
}

/**
 * Heights come from the layout module, so change them there and not here. `flexGrow: 0` keeps the
 * ScrollView from taking the free height of its parent. A segment is 6 lower than its track
 * because of the padding of 3 above and below, and its radius is 3 smaller so that the curves run
 * parallel. Change these three numbers together.
 */
const styles = StyleSheet.create({
  strip: { flexGrow: 0, height: layout.DATE_STRIP_HEIGHT },
  chips: {
    gap: layout.DATE_CHIP_GAP,
    paddingHorizontal: layout.SHUTTLE_LIST_GUTTER,
    paddingTop: layout.DATE_STRIP_PADDING_TOP,
    paddingBottom: layout.DATE_STRIP_PADDING_BOTTOM,
  },
  chip: {
    width: layout.DATE_CHIP_WIDTH,
    height: layout.DATE_CHIP_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: layout.DATE_CHIP_RADIUS,
    borderWidth: 1,
  },
  track: {
    height: layout.PERIOD_TOGGLE_HEIGHT,
    flexDirection: 'row',
    marginHorizontal: layout.SHUTTLE_LIST_GUTTER,
    marginTop: layout.PERIOD_TOGGLE_PADDING_TOP,
    marginBottom: layout.PERIOD_TOGGLE_PADDING_BOTTOM,
    padding: 3,
    borderRadius: layout.PERIOD_TOGGLE_RADIUS,
  },
  segment: {
    height: layout.PERIOD_TOGGLE_HEIGHT - 6,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: layout.PERIOD_TOGGLE_RADIUS - 3,
  },
});
