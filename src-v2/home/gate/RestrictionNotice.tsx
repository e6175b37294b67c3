import { type StyleProp, View, type ViewStyle } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { RESTRICTION_CONTENT_MAP, type RestrictionType } from './restriction-content';

interface RestrictionNoticeProps {
  restrictionType: RestrictionType;
  style?: StyleProp<ViewStyle>;
}

export function RestrictionNotice({ restrictionType, style }: RestrictionNoticeProps) {
  const content = RESTRICTION_CONTENT_MAP[restrictionType];
  return (
    <View style={[tailwind.style('items-center'), style]}>
      <View
        accessibilityLabel="access restricted image"
        style={tailwind.style('w-24 h-24 rounded-full bg-yellow050 items-center justify-center')}
      >
        <LineIcon name={content.icon} size={44} />
      </View>
      <Text
        textKey={content.titleKey}
        accessibilityLabel={content.accessibleTitle}
        type="subhead-800"
        style={tailwind.style('mt-4 mb-1.5 text-center')}
      />
      <Text
        textKey={content.descriptionKey}
        accessibilityLabel={content.accessibleDescription}
        type="body-subtext"
        style={tailwind.style('mx-8 text-center text-neutral800')}
      />
    </View>
  );
}
