import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { ClickLogging } from '@/design/press/pressables';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';

export const activityTexts = defineTexts({ Live: 'Live', NeedsHelp: 'Needs help' });
const statuses = { live: activityTexts.Live, needsHelp: activityTexts.NeedsHelp };

interface ActivityCardProps extends ClickLogging {
  /** Shown as it is, in place of `titleTextKey`. */
  title?: string;
  titleTextKey?: AnyTextKey;
  titleArgs?: readonly TranslationArg[];
  subtitle?: string;
  subtitleTextKey?: AnyTextKey;
  onPress?: () => void;
  testID?: string;
  /** "live" marks what happens at this moment, "needsHelp" somebody's SOS. */
  activityStatus?: keyof typeof statuses;
  rightComponent?: ReactNode;
}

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
  return (
    <Pressable
      {...press}
      accessibilityRole="button"
      style={[
        theme.style('flex-row items-center gap-3 p-4 rounded-2xl bg-surface border border-line'),
        { width: WIDTH, minHeight: 88 },
      ]}
    >
      <View style={theme.style('flex-1 gap-1')}>
        {activityStatus && (
          <View style={theme.style('flex-row items-center gap-1.5')}>
            <View style={theme.style('w-2 h-2 rounded-full bg-danger')} />
            <Text textKey={statuses[activityStatus]} type="sub-body-700" tone="danger" />
          </View>
        )}
        <Text
          textKey={titleTextKey}
          args={titleArgs}
          textWithoutTranslation={title}
          type="subhead-2"
          numberOfLines={4}
        />
        {(subtitle || subtitleTextKey) && (
          <Text
            textKey={subtitleTextKey}
            textWithoutTranslation={subtitle}
            type="body-subtext"
            tone="muted"
            numberOfLines={1}
          />
        )}
      </View>
      {rightComponent}
    </Pressable>
  );
}
