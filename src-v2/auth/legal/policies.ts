import type { PolicyEntry, PolicyListResp } from '@/app/endpoints/policies';
import { formatDateTime } from '@/i18n/formats/dates';
import { isInEnglish } from '@/i18n/formats/numbers';
import type { AnyTextKey } from '@/i18n/translate';
import { buildSetting } from '@/platform/settings/build-settings';
import { legalTexts as texts } from './legal-texts';

type PolicyGroup = NonNullable<PolicyListResp['groups']>[number];

/** The kinds of legal documents, in the order in which they are listed. */
export const policyKinds = {
  TERMS_OF_SERVICE: { titleKey: texts.TermsAndConditions, pillKey: texts.LegalReadUpdatedTC },
  PRIVACY_POLICY: { titleKey: 'PrivacyPolicy', pillKey: texts.LegalReadUpdatedPolicy },
  COOKIE_POLICY: { titleKey: texts.LegalCookiePolicy, pillKey: texts.LegalReadUpdatedGeneric },
  DRIVER_AGREEMENT: { titleKey: texts.LegalDriverAgreement, pillKey: texts.LegalReadUpdatedGeneric },
  CONSENT_FORM: { titleKey: texts.LegalConsentForm, pillKey: texts.LegalReadUpdatedGeneric },
} as const satisfies Record<string, { titleKey: AnyTextKey; pillKey: AnyTextKey }>;

export type PolicyType = keyof typeof policyKinds;
export const POLICY_TYPE_ORDER = Object.keys(policyKinds) as PolicyType[];

export const mapApiPolicyType = (text: string | undefined) => POLICY_TYPE_ORDER.find(kind => kind === text);

export const dateOf = (entry: PolicyEntry) => entry.effectiveDate ?? entry.createdAt ?? '';
const timeOf = (entry: PolicyEntry) => Date.parse(dateOf(entry)) || 0;

const sortEntriesLatestFirst = (entries: readonly PolicyEntry[]) =>
  [...entries].sort((a, b) => timeOf(b) - timeOf(a));

const getLatestEntry = (entries: readonly PolicyEntry[]) => sortEntriesLatestFirst(entries)[0];

/** The newest version of one kind of document. */
export function documentOf(groups: readonly PolicyGroup[], kind: string): PolicyEntry | undefined {
  const entries = groups.find(({ policyType }) => policyType === kind)?.entries ?? [];
  return getLatestEntry(entries.filter(({ policyType }) => policyType === kind));
}

export const awaitsAcceptance = (entry: PolicyEntry | undefined) => !!entry?.isMandatory && !entry.accepted;

/**
 * Whether a document still has to be accepted. Only the newest versions count, and only kinds that the rider
 * can open.
 */
export const hasPendingMandatory = (groups: readonly PolicyGroup[]) =>
  POLICY_TYPE_ORDER.some(kind => awaitsAcceptance(documentOf(groups, kind)));

/** "Mar 22nd 2025" in English. A text that is no date stays as it is. */
export function formatPolicyDate(text: string) {
  const date = new Date(text);
  if (Number.isNaN(date.getTime())) return text;
  if (!isInEnglish()) return formatDateTime(date, 'MMM D YYYY');
  const day = Number(formatDateTime(date, 'D'));
  const suffix = (day < 11 || day > 13 ? ['th', 'st', 'nd', 'rd'][day % 10] : undefined) ?? 'th';
  return `${formatDateTime(date, 'MMM')} ${day}${suffix} ${formatDateTime(date, 'YYYY')}`;
}

/** The address that shows a document inside the app. A PDF file has one only through a document viewer. */
export function resolveWebViewUrl(url: string, viewer = buildSetting('DOCUMENT_VIEWER_URL')) {
  if (!url.toLowerCase().endsWith('.pdf')) return url;
  return viewer ? `${viewer}?url=${encodeURIComponent(url)}&embedded=true` : undefined;
}
