import { useEffect, useState } from 'react';
import { cachePdf } from '@/app/documents/save-document';
import { answerOf } from '@/app/http/answer-of';
import { dispatch } from '@/app/store/store';
import { type FinanceInvoiceReq, invoiceApi } from './invoice-endpoints';

/** Fetches an invoice of the finance service and gives the address at which the device holds it. */
export async function fetchInvoicePdf(request: FinanceInvoiceReq) {
  const { invoiceNumber, pdfBase64 } = await answerOf(
    dispatch(invoiceApi.endpoints.financeInvoicePdfGet.initiate(request, { forceRefetch: true })),
  );
  return cachePdf(
    { base64: pdfBase64 },
    `invoice-${request.referenceId}-${request.invoiceType}-${invoiceNumber}`,
  );
}

interface InvoicePdfState {
  /** Missing while it loads, and when it has failed. */
  filePath?: string;
  hasError: boolean;
  error?: unknown;
  retry(): void;
  /** The file came, but can't be drawn. */
  onDamaged(): void;
}

/** An invoice of the finance service, for a preview. Without a `referenceId` nothing is fetched. */
export function useInvoicePdf({ referenceId, invoiceType }: FinanceInvoiceReq): InvoicePdfState {
  const [attempt, setAttempt] = useState(0);
  const [result, setResult] = useState<{ key: string; filePath?: string; error?: unknown }>();
  const key = `${referenceId}|${invoiceType}|${attempt}`;
  useEffect(() => {
    if (!referenceId) return;
    let isCurrent = true;
    const keep = (found: { filePath?: string; error?: unknown }) => isCurrent && setResult({ key, ...found });
    fetchInvoicePdf({ referenceId, invoiceType }).then(
      filePath => keep({ filePath }),
      error => keep({ error }),
    );
    return () => {
      isCurrent = false;
    };
  }, [key, referenceId, invoiceType]);

  const current = result?.key === key ? result : undefined;
  return {
    filePath: current?.filePath,
    hasError: !!current && !current.filePath,
    error: current?.error,
    retry: () => setAttempt(attempt + 1),
    onDamaged: () => setResult({ key }),
  };
}
