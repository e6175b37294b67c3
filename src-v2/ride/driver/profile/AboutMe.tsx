/*
 * Shows the driver's own description cut to two lines, with a button that toggles between the cut
 * and the full text. Its one piece of state is whether the text is expanded, which starts as false
 * on each mount.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { driverProfileTexts as texts } from './driver-profile-texts';

/** What the driver wrote about themself: two lines, and the rest on request. */
export function AboutMe({ aboutMe }: { aboutMe?: string }) {
  const t = useTranslate();
  const [isExpanded, setIsExpanded] = useState(false);
  // Must stay below the hooks, since React needs them to run in the same order on each render. A
  // missing or empty text shows neither the heading nor the button.
  if (!aboutMe) return null;
  return (
    <View style={tailwind.style('px-5 gap-1.5')}>
      <Text textKey={texts.AboutMe} type="title-3" accessibilityRole="header" />
      <Text textWithoutTranslation={aboutMe} type="body-2" numberOfLines={isExpanded ? undefined : 2} />
      <Pressable
        testID="show-more-button"
        eventName="show-more-button"
        accessibilityRole="button"
        accessibilityLabel={t(isExpanded ? texts.ShowLessButton : texts.ShowMoreButton)}
        hitSlop={12}
        onPress={() => setIsExpanded(!isExpanded)}
        style={tailwind.style('self-start')}
      >
        <Text textKey={isExpanded ? texts.ShowLess : texts.ShowMore} type="body-1" tone="info" />
      </Pressable>
    </View>
  );
}
