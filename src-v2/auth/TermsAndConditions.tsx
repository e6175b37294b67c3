import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import type { AnyTextKey } from '@/i18n/translate';
import { openOutside } from '@/platform/links/incoming-links';

const PolicyLink = ({ textKey, url }: { textKey: AnyTextKey; url: string }) => (
  <Pressable
    eventName="open-policy"
    eventProps={{ url }}
    accessibilityRole="link"
    hitSlop={10}
    onPress={() => void openOutside(url)}
  >
    <Text textKey={textKey} type="body-5" style={tailwind.style('underline')} />
  </Pressable>
);

/** What a rider agrees to by signing in. */
export function TermsAndConditions() {
  const { termsAndConditionLink, privacyPolicyLink } = useAppSelector(selectAppConfig).constants;
  return (
    <View style={tailwind.style('items-center')}>
      <Text textKey="ByContinuingYouAgree" type="body-subtext" style={tailwind.style('text-center')} />
      <View style={tailwind.style('flex-row gap-4 mt-1')}>
        <PolicyLink textKey="TermsOfUse" url={termsAndConditionLink} />
        <PolicyLink textKey="PrivacyPolicy" url={privacyPolicyLink} />
      </View>
    </View>
  );
}
