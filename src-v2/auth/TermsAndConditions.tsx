/*
 * Lists the policies that apply before sign-in, as links under a line of consent. The
 * configuration decides which: its own list of policies opens in the app's viewer by way of the
 * shared navigation ref, and an empty list gives way to two fixed links that open outside the app.
 */
import { View } from 'react-native';
import { navigationRef } from '@/app/routes/navigation-ref';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { type AnyTextKey, outsideTextKey } from '@/i18n/translate';
import { openOutside } from '@/platform/links/incoming-links';

interface PolicyLinkProps {
  textKey: AnyTextKey;
  url: string;
  onPress?: () => void;
}

/**
 * The default for `onPress` reads `url`, so a link given only an address opens outside. A handler
 * that is passed in replaces this altogether, while the press event still reports the same `url`.
 */
const PolicyLink = ({ textKey, url, onPress = () => void openOutside(url) }: PolicyLinkProps) => (
  <Pressable
    eventName="open-policy"
    eventProps={{ url }}
    accessibilityRole="link"
    hitSlop={10}
    onPress={onPress}
  >
    <Text textKey={textKey} type="body-5" style={tailwind.style('underline')} />
  </Pressable>
);

/** What a rider agrees to by signing in. */
export function TermsAndConditions() {
  const { constants, preLoginLegalPolicies } = useAppSelector(selectAppConfig);
  // Each address serves as its link's key, so it has to be unique within the list. The fixed pair
  // appears only at length 0; a single configured policy is enough to drop both.
  return (
    <View style={tailwind.style('items-center')}>
      <Text textKey="ByContinuingYouAgree" type="body-subtext" style={tailwind.style('text-center')} />
      <View style={tailwind.style('flex-row flex-wrap justify-center gap-x-4 mt-1')}>
        {preLoginLegalPolicies.map(({ titleKey, url }) => (
          <PolicyLink
            key={url}
            textKey={outsideTextKey(titleKey)}
            url={url}
            onPress={() => navigationRef.navigate('LegalPreLoginViewer', { titleKey, url })}
          />
        ))}
        {preLoginLegalPolicies.length === 0 && (
          <>
            <PolicyLink textKey="TermsOfUse" url={constants.termsAndConditionLink} />
            <PolicyLink textKey="PrivacyPolicy" url={constants.privacyPolicyLink} />
          </>
        )}
      </View>
    </View>
  );
}
