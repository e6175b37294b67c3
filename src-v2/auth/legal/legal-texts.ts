/*
 * Holds the English wording of the legal screens in one table; the entries that come back serve as
 * text keys, as legalTexts.LegalIsPdf does for a title.
 */
import { defineTexts } from '@/i18n/define-texts';

export const legalTexts = defineTexts({
  TermsAndConditions: 'Terms and conditions',
  LegalCookiePolicy: 'Cookie policy',
  LegalDriverAgreement: 'Driver agreement',
  LegalConsentForm: 'Consent form',
  LegalReadUpdatedTC: 'Read new terms',
  LegalReadUpdatedPolicy: 'Read new policy',
  LegalReadUpdatedGeneric: 'Please read',
  LegalAcceptAndContinue: 'Accept and continue',
  LegalDocuments: 'Legal',
  LegalUpdatedOn: 'Updated {0}',
  LegalIsPdf: 'This document is a PDF file',
  LegalOpenPdf: 'Open PDF',
  TryAgain: 'Try again',
});
