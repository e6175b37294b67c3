/*
 * Draws one pressable card for a way to call: an icon, a title, a description and, if given, a
 * badge, a number and an error. It keeps no state, so the parent passes isBusy and errorKey anew
 * as its call gets on.
 */
import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { callTexts } from './call-texts';

interface CallEntryProps {
  titleKey: TextKey;
  descriptionKey: TextKey;
  /**
   * Serves as the test id too, so a new name changes both the event and what tests look for.
   */
  eventName: string;
  /**
   * Without one, the phone is shown.
   */
  icon?: ComponentProps<typeof LineIcon>['name'];
  /** Shown where the rider may want to keep it. */
  number?: string;
  /**
   * Announced at once by screen readers, as an assertive alert. It doesn't disable the card, so
   * the rider can press again.
   */
  errorKey?: TextKey;
  isRecommended?: boolean;
  /**
   * Disables the card, fades it and puts a spinner in place of the icon, which keeps a second
   * press from starting another call.
   */
  isBusy?: boolean;
  /**
   * Not called while isBusy is set.
   */
  onPress(): void;
}

/** One way to call. It has no label, so that screen readers say all its text, the error too. */
export function CallEntry(entry: CallEntryProps) {
  const {
    titleKey,
    descriptionKey,
    eventName,
    icon = 'phone',
    number,
    errorKey,
    isRecommended,
    isBusy,
  } = entry;
  const theme = useTheme();
  return (
    <Pressable
      testID={eventName}
      eventName={eventName}
      accessibilityRole="button"
      disabled={isBusy}
      onPress={entry.onPress}
      style={theme.style(
        'flex-row items-center gap-3 p-4 rounded-2xl border border-line bg-surface',
        isBusy && 'opacity-50',
      )}
    >
      <View style={theme.style('w-10 h-10 items-center justify-center rounded-full bg-successSoft')}>
        {isBusy ? (
          <ActivityIndicator color={theme.success} />
        ) : (
          <LineIcon name={icon} size={20} color={theme.success} />
        )}
      </View>
      <View style={theme.style('flex-1')}>
        <View style={theme.style('flex-row flex-wrap items-center gap-x-2')}>
          <Text textKey={titleKey} type="subhead-1" />
          {isRecommended && (
            <View style={theme.style('px-2 py-0.5 rounded-full bg-success')}>
              <Text textKey={callTexts.Recommended} type="micro" tone="onInverse" />
            </View>
          )}
        </View>
        <Text textKey={descriptionKey} type="body-subtext" />
        {number && <Text textWithoutTranslation={number} type="subhead-3" />}
        {errorKey && (
          <Text textKey={errorKey} type="body-5" tone="danger" role="alert" aria-live="assertive" />
        )}
      </View>
    </Pressable>
  );
}
