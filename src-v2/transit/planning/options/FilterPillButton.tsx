/*
 * A pill of the filter bar that either opens choices or removes a filter. It keeps no state:
 * isClose changes the icon, the colours and the spoken label, while the press goes to the caller
 * in both cases.
 */
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { optionTexts as texts } from './option-texts';

interface FilterPillButtonProps {
  /** Names the pill for tests and analytics, whatever the rider's language. */
  readableName: string;
  /**
   * Shown as it is, so the caller has to translate it first.
   */
  name: string;
  /** A press takes the filter away, where it would otherwise open its choices. */
  isClose?: boolean;
  onPress(): void;
}

/**
 * The test id drops the spaces and capitals of readableName: "Least Walking" becomes
 * "leastwalking-filter-pill-button".
 */
export function FilterPillButton({ readableName, name, isClose = false, onPress }: FilterPillButtonProps) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <Pressable
      testID={`${readableName.replace(/\s/g, '').toLowerCase()}-filter-pill-button`}
      eventName="filter-pill-button"
      eventProps={{ readableName }}
      accessibilityRole="button"
      accessibilityLabel={t(isClose ? texts.FilterCloseButton : texts.FilterOpenButton, [name])}
      hitSlop={5}
      onPress={onPress}
      style={theme.style(
        'min-h-[34px] flex-row items-center gap-1.5 px-3 rounded-[14px] border',
        isClose ? 'border-text bg-fill' : 'border-line bg-surface',
      )}
    >
      <Text textWithoutTranslation={name} type="body-5" />
      <LineIcon name={isClose ? 'close' : 'chevron-down'} size={14} />
    </Pressable>
  );
}
