/*
 * Draws pressable rows with an icon, a title, an optional status and description, and a chevron.
 * SafetyActionRows lays out a list of them and draws a border over each but the first; a single
 * SafetyActionRow can stand alone, without a border. Neither keeps state: what a row shows and
 * does comes from its props.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { type ClickLogging, Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';

export interface SafetyActionRowProps extends ClickLogging {
  icon: ReactNode;
  titleTextKey: AnyTextKey;
  titleArgs?: readonly string[];
  descriptionTextKey?: AnyTextKey;
  descriptionArgs?: readonly string[];
  /**
   * Stands right after the title, which shrinks to leave room for it.
   */
  titleBadge?: ReactNode;
  /** A line that changes, under the title. */
  status?: ReactNode;
  /**
   * Also serves as the click event's name when no eventName is given, and as part of the key in a
   * list.
   */
  testID: string;
  onPress(): void;
}

/** Rows with a line between them, for inside a card. */
export function SafetyActionRows({ rows }: { rows: readonly SafetyActionRowProps[] }) {
  // The index keeps keys apart when rows share a testID, as the rows of SharedRides do. It also
  // ties a key to a position: if the first of two such rows goes, the second takes over its key,
  // so state kept inside an icon or status would stay with the position and not with the row.
  const theme = useTheme();
  return rows.map((row, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: an edition may list an action twice
    <View key={`${row.testID}-${index}`} style={theme.style(index > 0 && 'border-t border-fill')}>
      <SafetyActionRow {...row} />
    </View>
  ));
}

export function SafetyActionRow(props: SafetyActionRowProps) {
  // Rows with the same testID log the same event name, unless eventName or eventProps tell them
  // apart.
  const { icon, titleBadge, descriptionTextKey, testID, eventName = testID, eventProps, onPress } = props;
  const theme = useTheme();
  return (
    <Pressable
      testID={testID}
      eventName={eventName}
      eventProps={eventProps}
      onPress={onPress}
      accessibilityRole="button"
      style={theme.style('flex-row items-center gap-3 min-h-14 py-2.5')}
    >
      <View style={theme.style('min-w-6 items-center')}>{icon}</View>
      <View style={theme.style('flex-1 gap-0.5')}>
        <View style={theme.style('flex-row items-center gap-2')}>
          <Text
            textKey={props.titleTextKey}
            args={props.titleArgs}
            type="subhead-3"
            numberOfLines={2}
            style={theme.style('shrink')}
          />
          {titleBadge}
        </View>
        {props.status}
        {descriptionTextKey && (
          <Text
            textKey={descriptionTextKey}
            args={props.descriptionArgs}
            type="body-4"
            tone="muted"
            numberOfLines={3}
          />
        )}
      </View>
      <LineIcon name="chevron-right" size={20} color={theme.faint} />
    </Pressable>
  );
}
