/*
 * Draws one pressable row: a badge, one or two lines of text and a picture. A text that is missing
 * is taken to be still loading and shows as a bar, so the caller has to say when there will be no
 * second line.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { cardShadow } from '@/design/lists/card-shadow';
import { ContentLoader, Rect } from '@/design/loading/ContentLoader';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

interface SharerRowProps {
  /**
   * Also the name of the event that a press reports.
   */
  testID: string;
  badge: ReactNode;
  /** Missing while it loads. */
  title?: string;
  /**
   * Missing or empty shows a loading bar, unless hasSubtitle is false.
   */
  subtitle?: string;
  /**
   * True when left out. False removes the second line altogether, as for a shared location, which
   * has no distance to tell.
   */
  hasSubtitle?: boolean;
  /**
   * Null draws nothing, and the text takes up the room.
   */
  picture: ReactNode;
  onPress(): void;
}

const Bar = ({ width }: { width: number }) => (
  <ContentLoader width={width} height={20}>
    <Rect width={width} height={20} rx={8} />
  </ContentLoader>
);

/** Somebody who shares a ride or a location, in the list of all of them. */
export function SharerRow({
  testID,
  badge,
  title,
  subtitle,
  hasSubtitle = true,
  picture,
  onPress,
}: SharerRowProps) {
  const theme = useTheme();
  return (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="button"
      onPress={onPress}
      style={[theme.style('flex-row items-center gap-3 p-3 rounded-2xl bg-surface'), cardShadow]}
    >
      {badge}
      <View style={theme.style('flex-1 gap-1')}>
        {title ? (
          <Text textWithoutTranslation={title} type="subhead-1" numberOfLines={2} />
        ) : (
          <Bar width={200} />
        )}
        {hasSubtitle &&
          (subtitle ? (
            <Text textWithoutTranslation={subtitle} type="body-subtext" tone="muted" numberOfLines={1} />
          ) : (
            <Bar width={100} />
          ))}
      </View>
      {picture}
    </Pressable>
  );
}
