/*
 * Shows a card of pressable rows under an optional heading, and speaks for them to screen readers.
 * The list announces its heading, and each row announces its title when chosen before handing its
 * key to the row's own callback. Texts are translated first, because the same string is shown, put
 * into the label and announced.
 */
import { type ReactElement, useEffect } from 'react';
import { View } from 'react-native';
import { type AnyTextKey, getTranslationString, useGlimraTranslation, useTranslate } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { Icon } from '../icons/Icon';
import { useHaptic } from '../press/haptics';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { CaretRight } from './CaretRight';
import { cardShadow } from './card-shadow';

/**
 * Every row logs its press under this name. Rows without a `testID` also share it as their id, so
 * a test can't tell those apart by id.
 */
const EVENT = '0d6c8b5e-3f0a-4c57-8d53-51b7e2a7f9c1';

export interface ListRow {
  /**
   * Identifies the row to React and is what `onPressListItem` receives, so it must be unique
   * within the list.
   */
  key: string;
  testID?: string;
  titleTextKey?: AnyTextKey;
  titleArgs?: readonly TranslationArg[];
  /** Shown at the end of the row as it is. */
  subtitle?: string;
  /**
   * Gives the subtitle the muted colour. It doesn't change the weight of the text.
   */
  subtitleType?: 'light';
  icon?: ReactElement<{ fill?: string }>;
  hasChevron?: boolean;
  isDisabled?: boolean;
  /** Something that can't be undone: the row is red. */
  isDestructive?: boolean;
  onPressListItem?: (key: string) => void;
}

/**
 * Being disabled comes first: a disabled row with a chevron is described as disabled, not as
 * leading somewhere.
 */
function hintOf({ isDisabled, hasChevron }: ListRow) {
  if (isDisabled) return 'OptionIsDisabled';
  return hasChevron ? 'DoubleTapToNavigate' : 'DoubleTapToSelect';
}

function Row({ row, isLast }: { row: ListRow; isLast: boolean }) {
  const t = useTranslate();
  const theme = useTheme();
  const { subtitle, icon, isDestructive = false, isDisabled = false } = row;
  const title = useGlimraTranslation(row.titleTextKey, row.titleArgs);
  const playHaptic = useHaptic();
  // Colours the icon and the title alike. The subtitle and the chevron don't follow it.
  const color = isDestructive ? theme.danger : theme.text;

  // The announcement goes out before the callback. A row without a title skips it but still calls
  // back.
  const press = () => {
    playHaptic();
    if (title) screenReader.announce(t('NamedSelected', [title]));
    row.onPressListItem?.(row.key);
  };
  // The icon and texts are hidden from screen readers, so the label must carry all they say. Empty
  // parts are filtered out: title "Cancel", subtitle "₹30" and a destructive row give "Cancel,
  // ₹30, Warning".
  return (
    <Pressable
      onPress={press}
      disabled={isDisabled}
      testID={row.testID ?? EVENT}
      eventName={EVENT}
      accessibilityRole="button"
      accessibilityLabel={[title, subtitle, isDestructive && t('Warning')].filter(Boolean).join(', ')}
      accessibilityHint={t(hintOf(row))}
      style={({ pressed }) => [
        theme.style(
          'flex-row items-center gap-3',
          pressed ? 'bg-fill' : 'bg-surface',
          isDisabled && 'opacity-50',
        ),
        { paddingStart: 16 },
      ]}
    >
      {icon && (
        <View aria-hidden>
          <Icon icon={icon} size={20} color={color} />
        </View>
      )}
      <View
        aria-hidden
        style={[
          theme.style('flex-1 flex-row items-center gap-2 min-h-14', !isLast && 'border-b border-fill'),
          { paddingEnd: 16 },
        ]}
      >
        <Text
          textWithoutTranslation={title}
          type="subhead-4"
          numberOfLines={1}
          style={[theme.style('flex-1'), { color }]}
        />
        {subtitle && (
          <Text
            textWithoutTranslation={subtitle}
            type="body"
            style={row.subtitleType === 'light' && { color: theme.muted }}
          />
        )}
        {row.hasChevron && <CaretRight />}
      </View>
    </Pressable>
  );
}

interface GenericListProps {
  list: readonly ListRow[];
  sectionTitleTextKey?: AnyTextKey;
  sectionTitleArgs?: readonly TranslationArg[];
}

/** A card of rows that can be pressed, under a heading that screen readers hear when it appears. */
export function GenericList({ list, sectionTitleTextKey, sectionTitleArgs }: GenericListProps) {
  const theme = useTheme();
  const heading = useGlimraTranslation(sectionTitleTextKey, sectionTitleArgs);
  // Runs on mount and again when the translated heading changes, but not when only the rows do.
  useEffect(() => {
    if (heading) screenReader.announce(getTranslationString('NamedList', [heading]));
  }, [heading]);
  return (
    <View>
      {sectionTitleTextKey && (
        <Text
          textWithoutTranslation={heading}
          type="subhead-1"
          accessibilityRole="header"
          style={theme.style('font-timelessSans-GroteskSemibold')}
        />
      )}
      <View
        style={[
          theme.style('rounded-2xl bg-surface overflow-hidden', sectionTitleTextKey !== undefined && 'mt-3'),
          cardShadow,
        ]}
      >
        {list.map((row, index) => (
          <Row key={row.key} row={row} isLast={index === list.length - 1} />
        ))}
      </View>
    </View>
  );
}
