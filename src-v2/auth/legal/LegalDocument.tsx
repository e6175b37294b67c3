import { StateView } from '@/design/screen/StateView';
import { openOutside } from '@/platform/links/incoming-links';
import { WebPage } from '@/platform/web-page/WebPage';
import { isHttpUrl } from '@/platform/web-page/web-page-props';
import { legalTexts } from './legal-texts';
import { resolveWebViewUrl } from './policies';

/** A legal document: its page, or the way to a PDF file that can't be shown inside the app. */
export function LegalDocument({ url, staysOnPage }: { url: string; staysOnPage?: boolean }) {
  if (!isHttpUrl(url)) return <StateView icon="alert" isFailure titleKey="PageDidNotOpen" />;
  const address = resolveWebViewUrl(url);
  if (address) return <WebPage url={address} isDocument staysOnPage={staysOnPage} />;
  return (
    <StateView
      icon="info"
      titleKey={legalTexts.LegalIsPdf}
      action={{
        textKey: legalTexts.LegalOpenPdf,
        testID: 'legal-open-pdf',
        onPress: () => void openOutside(url),
      }}
    />
  );
}
