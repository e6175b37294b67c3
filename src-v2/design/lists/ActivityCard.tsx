/*
 * Shows a title, an optional subtitle and an optional component at the end, all in one pressable
 * card. `activityStatus` drives the look: "live" adds a row with a dot above the title, while
 * "needsHelp" recolours the whole card and enlarges the title. The props that aren't about content
 * travel in `press` straight to the `Pressable`.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { ClickLogging } from '@/design/press/pressables';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';

const activityTexts = defineTexts({ Live: 'Live' });

interface ActivityCardProps extends ClickLogging {
  /** Shown as it is, in place of `titleTextKey`. */
  title?: string;
  titleTextKey?: AnyTextKey;
  titleArgs?: readonly TranslationArg[];
  /**
   * With neither this nor `subtitleTextKey`, or with an empty one, the line is left out, so no gap
   * remains under the title.
   */
  subtitle?: string;
  subtitleTextKey?: AnyTextKey;
  onPress?: () => void;
  /**
   * Also names the click event, unless `eventName` is given.
   */
  testID?: string;
  /** "live" marks what happens at this moment, "needsHelp" somebody's SOS: then the title says so. */
  activityStatus?: 'live' | 'needsHelp';
  /**
   * Stands outside the growing text column and takes its width from it: of 290, padding and border
   * leave 256, so a component 40 wide and the gap of 12 leave 204 for the text.
   */
  rightComponent?: ReactNode;
}

/**
 * Fixed, so cards in a row are equally wide whatever their texts; only the height grows, from 88
 * up.
 */
const WIDTH = 290;

/** A card for something that is under way or planned. Several of them stand side by side. */
export function ActivityCard({
  title,
  titleTextKey,
  titleArgs,
  subtitle,
  subtitleTextKey,
  activityStatus,
  rightComponent,
  ...press
}: ActivityCardProps) {
  const theme = useTheme();
  const isAlarm = activityStatus === 'needsHelp';
  return (
    <Pressable
      {...press}
      eventName={press.eventName ?? press.testID}
      accessibilityRole="button"
      style={[
        theme.style(
          'flex-row items-center gap-3 p-4 rounded-2xl border',
          isAlarm ? 'bg-danger border-danger' : 'bg-surface border-line',
        ),
        { width: WIDTH, minHeight: 88 },
      ]}
    >
      <View style={theme.style('flex-1 gap-1')}>
        {activityStatus === 'live' && (
          <View style={theme.style('flex-row items-center gap-1.5')}>
            <View style={theme.style('w-2 h-2 rounded-full bg-danger')} />
            <Text textKey={activityTexts.Live} type="sub-body-700" tone="danger" />
          </View>
        )}
        <Text
          textKey={titleTextKey}
          args={titleArgs}
          textWithoutTranslation={title}
          type={isAlarm ? 'title-3' : 'subhead-2'}
          tone={isAlarm ? 'onInverse' : undefined}
          numberOfLines={4}
        />
        {(subtitle || subtitleTextKey) && (
          <Text
            textKey={subtitleTextKey}
            textWithoutTranslation={subtitle}
            type="body-subtext"
            tone="muted"
            numberOfLines={2}
          />
        )}
      </View>
      {rightComponent}
    </Pressable>
  );
}
