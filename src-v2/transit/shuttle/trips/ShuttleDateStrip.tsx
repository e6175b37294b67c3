import { ScrollView, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { shuttleTexts as texts } from '../shuttle-texts';
import type { DateTab, TripPeriod } from './trip-list';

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
      style={theme.style('grow-0')}
      contentContainerStyle={theme.style('gap-3 px-4 pt-4 pb-2')}
    >
      {dateTabs.map(({ value, month, day, weekday }) => {
        const isSelected = value === selectedDateLabel;
        const tone = isSelected ? 'onInverse' : 'text';
        return (
          <ScalePressable
            key={value}
            testID={`shuttle-date-${value}`}
            eventName="shuttle-date-tab"
            accessibilityLabel={t(texts.ShuttleDateTabA11y, [month, day, weekday])}
            aria-pressed={isSelected}
            onPress={() => onSelectDate(value)}
            style={theme.style(
              'w-[66px] h-[73px] items-center justify-center rounded-[20px] border',
              isSelected ? 'bg-inverse border-inverse' : 'bg-surface border-line',
            )}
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

interface ShuttlePeriodToggleProps {
  tripPeriod: TripPeriod;
  onSelectPeriod(period: TripPeriod): void;
}

const SUN = '#D97800';

/** Leads to the first trip of the morning or of the evening. */
export function ShuttlePeriodToggle({ tripPeriod, onSelectPeriod }: ShuttlePeriodToggleProps) {
  const theme = useTheme();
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
        style={theme.style(
          'flex-row items-center justify-center gap-2 h-11 rounded-full',
          isSelected && 'bg-surface',
        )}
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
    <View style={theme.style('flex-row mx-4 mt-2 mb-1 p-1 rounded-full bg-fill')}>
      {segment('morning')}
      {segment('evening')}
    </View>
  );
}
