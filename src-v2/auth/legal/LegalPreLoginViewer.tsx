import { Screen } from '@/design/screen/Screen';
import { outsideTextKey } from '@/i18n/translate';
import type { OnboardingRoute } from '../onboarding-routes';
import { LegalDocument } from './LegalDocument';

/** A legal document for somebody who hasn't signed in. Nothing is accepted here. */
export const LegalPreLoginViewer = ({
  route: { params },
}: {
  route: OnboardingRoute<'LegalPreLoginViewer'>;
}) => (
  <Screen titleKey={outsideTextKey(params.titleKey)} scrolls={false} isPadded={false}>
    <LegalDocument url={params.url} />
  </Screen>
);
