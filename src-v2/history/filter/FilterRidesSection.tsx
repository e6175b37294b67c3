/*
 * Draws the filter form: a radio list of date ranges and two rows of chips. It holds no filter
 * values itself; each choice goes up through onChange as a partial change and comes back in the
 * filter prop. The only local state is which end of a custom range the calendar is open for.
 */
import { useState } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { serverNow } from '@/app/time/each-second';
import { Calendar } from '@/design/calendar/Calendar';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Dot, UnFilled } from '@/design/selection/RadioIcons';
import { Tag } from '@/design/selection/Tag';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatDate } from '@/i18n/formats/dates';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { SMALL_SCREEN } from '@/ride/after/view/sheet-heights';
import { filterTexts as texts } from './filter-texts';
import { type RideFilterState, startOfDay } from './ride-filter';

/**
 * The order here is the order on screen. FilterRidesModal also takes the names from this list to
 * decide which filters must be turned into a custom range, so removing an entry changes how an
 * applied filter opens.
 */
export const dateOptions = [
  ['last7days', texts.RidesOfLast7Days],
  ['currentMonth', texts.RidesOfCurrentMonth],
  ['lastMonth', texts.RidesOfLastMonth],
  ['custom', texts.RidesOfCustomDates],
  ['default', texts.RidesOfAllTime],
] as const;
const categories = [
  ['PERSONAL', texts.FilterPersonal],
  ['BUSINESS', texts.FilterBusiness],
] as const;
const rideTypes = [
  ['NORMAL', texts.FilterCityRide],
  ['RENTAL', texts.FilterRental],
  ['INTERCITY', texts.FilterIntercity],
  ['AMBULANCE', texts.FilterAmbulance],
] as const;
/**
 * The first item of each pair is a key of RideFilterState, so it serves both to read the date and
 * to write it.
 */
const ends = [
  ['customStartDate', texts.FilterStartDate],
  ['customEndDate', texts.FilterEndDate],
] as const;

interface SectionProps {
  filter: RideFilterState;
  showDateError: boolean;
  onChange(changes: Partial<RideFilterState>): void;
}

function CustomDates({ filter, showDateError, onChange }: SectionProps) {
  const theme = useTheme();
  // The calendar opens at once if there is no start date yet, and otherwise waits for a press on
  // one of the ends. This state is lost when another date option is chosen, since the component is
  // rendered only under 'custom'.
  const [picking, setPicking] = useState<(typeof ends)[number][0] | undefined>(
    filter.customStartDate ? undefined : 'customStartDate',
  );
  // Picking the 5th as start with no end set stores it and moves the calendar on to the end;
  // picking the 9th then stores that and closes it. If an end exists already, the calendar closes
  // after the start. The order of the two days isn't checked here, because getDateRangeFromFilter
  // sorts them.
  const pick = (day: Date) => {
    if (picking) onChange({ [picking]: day });
    setPicking(picking === 'customStartDate' && !filter.customEndDate ? 'customEndDate' : undefined);
  };
  // The danger border wins over the one for the open end, and it marks both ends, whichever is at
  // fault. Without an end date, the calendar for the end falls back to the start date. Its last
  // day comes from the server's clock rather than the device's.
  return (
    <View style={theme.style('gap-2 pb-2')}>
      <View style={theme.style('flex-row items-center gap-2')}>
        {ends.map(([end, textKey]) => (
          <Pressable
            key={end}
            testID={`date-filter-${end}`}
            eventName="date-filter-day"
            accessibilityRole="button"
            aria-expanded={end === picking}
            onPress={() => setPicking(end === picking ? undefined : end)}
            style={theme.style(
              'flex-1 px-3 py-2 rounded-xl border',
              showDateError ? 'border-danger' : end === picking ? 'border-primary' : 'border-line',
            )}
          >
            <Text textKey={textKey} type="body-6" tone="muted" />
            <Text
              textWithoutTranslation={filter[end] ? formatDate(startOfDay(filter[end]), 0) : '–'}
              type="body-1"
            />
          </Pressable>
        ))}
      </View>
      {picking && (
        <Calendar
          day={filter[picking] ?? filter.customStartDate}
          maxDate={new Date(serverNow())}
          onPick={pick}
        />
      )}
      <View style={theme.style('flex-row items-center gap-1.5')}>
        <LineIcon name="info" size={14} color={theme.muted} />
        <Text textKey={texts.DurationCanBeMaxUpto30days} type="body-6" tone="muted" />
      </View>
    </View>
  );
}

interface ChipsProps<Value> {
  titleKey: AnyTextKey;
  options: readonly (readonly [Value, AnyTextKey])[];
  selected?: Value;
  /**
   * Gets undefined when the rider presses the selected chip again, which removes that filter.
   */
  onSelect(value: Value | undefined): void;
  /** Outlined chips that scroll sideways, where a low screen has no room for a second row. */
  isInOneRow: boolean;
}

function Chips<Value extends string>({
  titleKey,
  options,
  selected,
  onSelect,
  isInOneRow,
}: ChipsProps<Value>) {
  const t = useTranslate();
  const theme = useTheme();
  // At most one chip in a group is selected. In the single row, the outlined chips get a thicker
  // border in the text colour to make the selected one stand out.
  const chips = options.map(([value, textKey]) => (
    <Tag
      key={value}
      type={isInOneRow ? 'secondary' : 'primary'}
      text={t(textKey)}
      testID={`ride-filter-${value}`}
      selected={value === selected}
      style={value === selected && isInOneRow && { borderWidth: 2, borderColor: theme.text }}
      onPress={() => onSelect(value === selected ? undefined : value)}
    />
  ));
  return (
    <View style={theme.style('gap-2 pt-3 border-t border-line')}>
      <Text textKey={titleKey} type="body-1" tone="muted" accessibilityRole="header" />
      {isInOneRow ? (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={theme.style('gap-2')}
        >
          {chips}
        </ScrollView>
      ) : (
        <View style={theme.style('flex-row flex-wrap gap-2')}>{chips}</View>
      )}
    </View>
  );
}

/** The dates, the category and the ride type that the list can be narrowed to. */
export function FilterRidesSection(props: SectionProps) {
  const theme = useTheme();
  const { filter, onChange } = props;
  // Follows the window, so a rotation or a resize can switch the layout while the form is open.
  const isInOneRow = useWindowDimensions().height < SMALL_SCREEN;
  // Unlike a chip, a date option can't be deselected by a second press; 'default' is the way back.
  // Changing the option leaves the custom dates in the filter, so they are there again when the
  // rider returns to 'custom'.
  return (
    <View style={theme.style('gap-3')}>
      <View>
        {dateOptions.map(([option, textKey]) => (
          <View key={option}>
            <Pressable
              testID={`date-filter-${option}`}
              eventName="date-filter"
              eventProps={{ option }}
              accessibilityRole="radio"
              aria-checked={option === filter.dateFilter}
              onPress={() => onChange({ dateFilter: option })}
              style={theme.style('flex-row items-center justify-between h-11')}
            >
              <Text textKey={textKey} type="subhead-4" numberOfLines={2} />
              {option === filter.dateFilter ? <Dot /> : <UnFilled />}
            </Pressable>
            {option === 'custom' && option === filter.dateFilter && <CustomDates {...props} />}
          </View>
        ))}
      </View>
      <Chips
        titleKey={texts.FilterByCategory}
        options={categories}
        isInOneRow={isInOneRow}
        selected={filter.category}
        onSelect={category => onChange({ category })}
      />
      <Chips
        titleKey={texts.FilterByRideType}
        options={rideTypes}
        isInOneRow={isInOneRow}
        selected={filter.rideType}
        onSelect={rideType => onChange({ rideType })}
      />
    </View>
  );
}
