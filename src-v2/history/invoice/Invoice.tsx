/*
 * Puts a screen around the content of an invoice, with a single footer button for keeping it. The
 * button either saves the PDF at once or opens ExportInvoiceModal, depending on the app's config
 * and on whether the caller can mail. Both ways share one download handler, which reports its own
 * failures. The card with the total and the screen for an invoice without data are here too, for
 * the flows to fill in.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { logger } from '@/app/log/logger';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { type Loadable, LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { tellFailure } from '@/design/toast/tell-failure';
import type { TextKey } from '@/i18n/english';
import { DashedLine } from '@/ride/after/card/DashedLine';
import { convertTimestamp } from '../entries/history-entry';
import { Panel } from '../Panel';
import { DOWNLOAD_ICON, ExportInvoiceModal } from './ExportInvoiceModal';
import { invoiceTexts as texts } from './invoice-texts';

/**
 * Leaving out onEmail has two effects: the button saves at once, and the modal isn't rendered at
 * all.
 */
interface InvoiceProps {
  /** Rejects when the PDF couldn't be saved. */
  onDownload(): Promise<void>;
  /** Only rides are mailed. */
  onEmail?(address: string): Promise<unknown>;
  isBusiness?: boolean;
  /** Off for a preview, which scrolls by itself. */
  scrolls?: boolean;
  children: ReactNode;
}

/** The screen around an invoice, with the ways to keep it. */
export function Invoice({ onDownload, onEmail, isBusiness, scrolls, children }: InvoiceProps) {
  const theme = useTheme();
  // The selector hook must stay on the left of the ||. On the right it would be skipped whenever
  // onEmail is missing, and hooks have to run in the same order on each render.
  const isDirect =
    useAppSelector(state => selectAppConfig(state).uiConfig.exportInvoiceDirectDownload) || !onEmail;
  const [isChoosing, setIsChoosing] = useState(false);
  // This covers only the direct download. The modal has its own useOneAtATime for what is started
  // there.
  const { isRunning, run } = useOneAtATime();
  // The catch turns a rejection into a log entry and a toast, so the promise resolves either way.
  // When the modal has started the download, it therefore closes after a failed save as well,
  // leaving the toast to tell the rider.
  const handleDownloadPDF = () =>
    onDownload().catch(error => {
      logger.error('Error generating PDF:', error);
      tellFailure('Somethingwentwrong', 2000);
    });
  const footer = (
    <Button
      testID="get-invoice"
      prefix={<LineIcon name={DOWNLOAD_ICON} size={20} color={theme.onPrimary} />}
      textKey={texts.GetInvoice}
      isLoading={isRunning}
      onPress={() => (isDirect ? run(handleDownloadPDF) : setIsChoosing(true))}
    />
  );
  return (
    <Screen
      testID="invoice"
      titleKey={texts.InvoiceTitle}
      background="page"
      scrolls={scrolls}
      footer={footer}
    >
      {children}
      {onEmail && (
        <ExportInvoiceModal
          visible={isChoosing}
          titleKey={texts.GetInvoice}
          isBusiness={isBusiness}
          onDownload={handleDownloadPDF}
          onEmail={onEmail}
          onClose={() => setIsChoosing(false)}
        />
      )}
    </Screen>
  );
}

/** The invoice's screen while its ride, journey or pass is loading, or if that has failed. */
export const MissingInvoice = ({ query }: { query: Loadable<unknown> }) => (
  <Screen titleKey={texts.InvoiceTitle} background="page">
    <LoadedContent query={query}>{() => null}</LoadedContent>
  </Screen>
);

/** The total and its time, above what it is made of. */
export function InvoiceCard({
  totalKey = texts.TotalPaid,
  finalAmount,
  endTime,
  children,
}: {
  totalKey?: TextKey;
  /**
   * Already formatted with its currency, as it is shown without translation or any further change.
   */
  finalAmount: string;
  endTime?: string;
  children: ReactNode;
}) {
  const theme = useTheme();
  // endTime may be undefined. The line below the total appears only if a non-empty date comes
  // back, and the time is never shown without it.
  const { date, time } = convertTimestamp(endTime);
  return (
    <Panel>
      <View style={theme.style('items-center py-3')}>
        <Text textKey={totalKey} type="body-1" tone="muted" accessibilityRole="header" />
        <Text testID="invoice-total" textWithoutTranslation={finalAmount} type="title-800" />
        {!!date && <Text textWithoutTranslation={`${date} • ${time}`} type="body-subtext" />}
      </View>
      <DashedLine color={theme.faint} />
      {children}
    </Panel>
  );
}
