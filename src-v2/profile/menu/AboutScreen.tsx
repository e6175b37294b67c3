/*
 * Presents the app's edition: logo, description, version, legal documents and company address.
 * Texts come from the edition's configuration, by way of keys that may have no text yet, while the
 * documents come from the backend. Each document row prefers the published version and falls back
 * to a configured link. Just the documents wait for the query; the rest shows at once.
 */
import { View } from 'react-native';
import { type PolicyListResp, usePolicyListGetQuery } from '@/app/endpoints/policies';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { legalTexts } from '@/auth/legal/legal-texts';
import { PolicyRow } from '@/auth/legal/PolicyRow';
import {
  awaitsAcceptance,
  dateOf,
  documentOf,
  formatPolicyDate,
  POLICY_TYPE_ORDER,
  policyKinds,
} from '@/auth/legal/policies';
import { selectAppConfig } from '@/config/selectors';
import { Card } from '@/design/lists/Card';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { getTranslationString, outsideTextKey, useTextFrom, useTranslate } from '@/i18n/translate';
import { deviceInfo } from '@/platform/device/device-info';
import { openOutside } from '@/platform/links/incoming-links';
import { profileTexts } from '../profile-texts';

const texts = defineTexts({
  AboutVersion: 'Version {0}',
  AboutAddress: 'Address',
  AboutAnyEdition: '{0} gets you around your city, with fares you see before you book.',
});

/** An edition's own text, or nothing until the content service has one under its key. */
const useEditionText = (key: string) =>
  useTextFrom(() => {
    // A key without a text comes back as the key itself. Turning that into '' lets the screen use
    // its general description or leave out the address card, where the rider would otherwise read
    // a raw key.
    const text = getTranslationString(outsideTextKey(key));
    return text === key ? '' : text;
  });

/**
 * The default covers a reply without groups, in which case the configured links alone decide which
 * rows appear.
 */
function Documents({ groups = [] }: PolicyListResp) {
  const t = useTranslate();
  const { termsAndConditionLink, privacyPolicyLink } = useAppSelector(selectAppConfig).constants;
  /** The edition's own links to two documents, used where the backend publishes no version of them. */
  const links: Partial<Record<string, string>> = {
    TERMS_OF_SERVICE: termsAndConditionLink,
    PRIVACY_POLICY: privacyPolicyLink,
  };
  // Rows follow POLICY_TYPE_ORDER and not the order of the reply, so they keep their places
  // whatever the backend sends first.
  return (
    <Card headingKey={legalTexts.LegalDocuments}>
      {POLICY_TYPE_ORDER.map(policyType => {
        const [document, link] = [documentOf(groups, policyType), links[policyType]];
        // With no published privacy policy but a configured link, the row has no date and opens
        // the link outside the app. With neither there is nothing to open, so the row is dropped;
        // past this line a missing document means that the link is set.
        if (!document && !link) return null;
        return (
          <PolicyRow
            key={policyType}
            testID={`legal-row-${policyType}`}
            titleKey={policyKinds[policyType].titleKey}
            subtitle={document && t(legalTexts.LegalUpdatedOn, [formatPolicyDate(dateOf(document))])}
            pillKey={awaitsAcceptance(document) ? policyKinds[policyType].pillKey : undefined}
            onPress={() =>
              document ? navigate('legalDocumentDetail', { policyType }) : void openOutside(link ?? '')
            }
          />
        );
      })}
    </Card>
  );
}

export function AboutScreen() {
  const theme = useTheme();
  const t = useTranslate();
  // Asks again each time the screen opens, even with a cached list, so that newly published
  // documents and recent acceptances show up.
  const query = usePolicyListGetQuery({}, { refetchOnMountOrArgChange: true });
  const { textConfig } = useAppSelector(selectAppConfig);
  // May be '', and then the general sentence is used with the app's readable name in place of {0}.
  const description = useEditionText(textConfig.appDescriptionKey);
  const address = useEditionText(textConfig.corporateAddressDescriptionKey);
  return (
    <Screen titleKey={profileTexts.About} background="page">
      <View style={theme.style('items-center gap-3 p-6 mb-5 bg-surface rounded-3xl')}>
        <EditionLogo />
        <Text
          textWithoutTranslation={description || t(texts.AboutAnyEdition, [textConfig.appReadableName])}
          type="body-2"
          style={theme.style('text-center')}
        />
        <Text textKey={texts.AboutVersion} args={[deviceInfo.appVersion]} type="body-4" tone="muted" />
      </View>
      <LoadedContent query={query}>{list => <Documents groups={list.groups} />}</LoadedContent>
      {!!address && (
        <Card headingKey={texts.AboutAddress} style={theme.style('mt-5')}>
          <Text textWithoutTranslation={address} type="body-2" style={theme.style('py-4')} />
        </Card>
      )}
    </Screen>
  );
}
