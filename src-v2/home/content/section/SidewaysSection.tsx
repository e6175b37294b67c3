import { type ReactNode, useRef } from 'react';
import { ScrollView, type StyleProp, View, type ViewStyle } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import type { AnyTextKey } from '@/i18n/translate';
import { useMouseScroll } from '@/platform/pointer/use-mouse-scroll';

export interface SectionTitle {
  titleKey?: AnyTextKey;
  /** A title that comes translated, from configuration. */
  title?: string;
  /** At the other end of the title's line, such as "View all". */
  action?: { textKey: AnyTextKey; testID: string; onPress(): void };
}

/** The line over a section's cards; nothing for a section without a title. */
export function SectionHeader({ titleKey, title, action }: SectionTitle) {
  if (!titleKey && !title) return null;
  return (
    <View style={tailwind.style('flex-row items-center justify-between gap-3 px-5 pb-3')}>
      <Text
        textKey={titleKey}
        textWithoutTranslation={title}
        type="subhead-700"
        accessibilityRole="header"
        style={tailwind.style('shrink')}
      />
      {action && (
        <Pressable
          testID={action.testID}
          eventName={action.testID}
          accessibilityRole="button"
          hitSlop={12}
          onPress={action.onPress}
        >
          <Text textKey={action.textKey} type="callout-2" tone="info" />
        </Pressable>
      )}
    </View>
  );
}

/** A section of the home screen: a title, and cards side by side that reach the edges of the screen. */
export function SidewaysSection({
  children,
  testID,
  style,
  ...title
}: SectionTitle & { children: ReactNode; testID?: string; style?: StyleProp<ViewStyle> }) {
  const row = useRef<ScrollView>(null);
  useMouseScroll(row);
  return (
    <View testID={testID} style={[tailwind.style('pt-6'), style]}>
      <SectionHeader {...title} />
      <ScrollView
        ref={row}
        horizontal
        // Can be scrolled with the keyboard, too.
        tabIndex={0}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={tailwind.style('gap-3 px-5 py-1')}
      >
        {children}
      </ScrollView>
    </View>
  );
}
