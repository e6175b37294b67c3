/*
 * Draws one station of the picker's list as a button with a mark, the name and a check when it is
 * selected. It keeps no state: the item gives the station, its place in the section and the row
 * height, and the parent decides what is selected. In a section in the order of travel the marks
 * fill the height of their rows, so that neighbouring rows join into one line.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { readable } from '../../live/engine/legs/leg-descriptions';
import { stopPickerTexts as texts } from './picker-texts';
import type { ListItem } from './station-list';

interface StationRowProps {
  item: Extract<ListItem, { kind: 'station' }>;
  isSelected: boolean;
  /** For which end of the ride it is offered. */
  end: 'source' | 'destination';
  onPress(): void;
}

/** The mark beside a stop: a dot on a line for stops in the order of travel, else an icon. */
function Rail({ item: { section, index }, isSelected }: Pick<StationRowProps, 'item' | 'isSelected'>) {
  const theme = useTheme();
  // Other sections have no order to draw, so they get a clock for frequent destinations or else a
  // pin.
  if (section.type !== 'Towards')
    return (
      <LineIcon
        name={section.type === 'FrequentlyVisitedDestinations' ? 'clock' : 'pin'}
        size={18}
        color={isSelected ? theme.info : theme.faint}
      />
    );
  // With five stations, index 4 is the last and has no line below it, as index 0 has none above. A
  // lone station is both and shows just the dot.
  const isLast = index === section.stations.length - 1;
  // Selection decides the colour before position does: a selected last stop looks selected, not
  // like a terminus.
  return (
    <View aria-hidden style={theme.style('w-[18px] self-stretch items-center')}>
      <View style={theme.style('w-0.5 flex-1', index === 0 ? 'bg-transparent' : 'bg-line')} />
      <View
        style={theme.style(
          'w-3 h-3 rounded-full border-2',
          isSelected ? 'bg-info border-info' : isLast ? 'bg-text border-text' : 'bg-surface border-muted',
        )}
      />
      <View style={theme.style('w-0.5 flex-1', isLast ? 'bg-transparent' : 'bg-line')} />
    </View>
  );
}

export function StationRow({ item, isSelected, end, onPress }: StationRowProps) {
  const t = useTranslate();
  const theme = useTheme();
  // The code stands in when there is no readable name, so the row and its spoken label have
  // something to say.
  const name = readable(item.station.name) ?? item.station.code;
  return (
    <Pressable
      testID={`${end}-station-item-${item.listKey}-${item.index}`}
      eventName={`${end}-station-item`}
      eventProps={{ key: item.listKey, index: item.index }}
      accessibilityRole="button"
      accessibilityLabel={t(end === 'source' ? texts.SuggestedSource : texts.SuggestedDestination, [name])}
      aria-pressed={isSelected}
      onPress={onPress}
      style={[theme.style('flex-row items-center gap-3 px-1'), { height: item.height }]}
    >
      <Rail item={item} isSelected={isSelected} />
      <Text
        textWithoutTranslation={name}
        type={isSelected ? 'subhead-1' : 'subhead-2'}
        tone={isSelected ? 'info' : 'text'}
        numberOfLines={1}
        style={theme.style('flex-1')}
      />
      {isSelected && <LineIcon name="check" size={20} color={theme.info} />}
    </Pressable>
  );
}
