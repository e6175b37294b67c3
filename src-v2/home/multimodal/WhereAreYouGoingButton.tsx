import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { BrandGradient } from './BrandGradient';
import { multimodalTexts as texts } from './multimodal-texts';

/** Leads to the search for a journey from door to door. */
export const WhereAreYouGoingButton = ({ onPress }: { onPress(): void }) => (
  <Pressable
    testID="plan_journey_button"
    eventName="plan_journey_button"
    accessibilityRole="button"
    onPress={onPress}
    style={({ pressed }) => [
      tailwind.style('flex-1 overflow-hidden justify-center py-2'),
      { minHeight: 68, borderRadius: 22, opacity: pressed ? 0.85 : 1 },
    ]}
  >
    <BrandGradient id="planJourney" />
    <View style={tailwind.style('px-5')}>
      <View style={tailwind.style('flex-row items-center gap-1.5')}>
        <LineIcon name="arrow-right" size={16} color="#FFD9E8" />
        <Text textKey={texts.Planyourjourney} type="body" style={tailwind.style('text-white')} />
      </View>
      <Text textKey="Whereareyougoing_QuestionMark" type="subhead-1" style={tailwind.style('text-white')} />
    </View>
  </Pressable>
);
