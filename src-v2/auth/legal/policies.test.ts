/*
 * Checks the rules for legal documents: which version counts, whether it is pending, how its date
 * reads and which address shows it.
 */
import { documentOf, formatPolicyDate, hasPendingMandatory, resolveWebViewUrl } from './policies';

const policyType = 'TERMS_OF_SERVICE';
const version = (id: string, createdAt: string, more = {}) => ({
  id,
  policyType,
  createdAt,
  isMandatory: true,
  ...more,
});

test('the newest version goes by the day it takes effect, and is of its own kind', () => {
  // "made-later" counts from February 1st despite its later creation, while "newest" has no
  // effective date and falls back to March 1st. "stray" is the latest of all, but is of another
  // kind than its group.
  const entries = [
    version('made-later', '2025-04-01', { effectiveDate: '2025-02-01' }),
    version('newest', '2025-03-01', { effectiveDate: null }),
    version('stray', '2026-01-01', { policyType: 'PRIVACY_POLICY' }),
  ];
  expect(documentOf([{ policyType, entries }], policyType)?.id).toBe('newest');
});

test.each([
  [{ accepted: true }, false],
  [{ isMandatory: false }, false],
  [{}, true],
])('only the newest version can be pending: %j', (newest, isPending) => {
  // The old version is mandatory and never accepted, yet must not count once a newer one exists.
  const entries = [version('old', '2024-01-01'), version('new', '2025-01-01', newest)];
  expect(hasPendingMandatory([{ policyType, entries }, { policyType: 'PRIVACY_POLICY' }])).toBe(isPending);
});

test('dates read as in a letter', () => {
  // Covers 11 to 13, which take "th" despite their last digits. Noon without a time zone is read
  // as local time, so the day can't shift.
  const days = ['01', '02', '03', '04', '11', '12', '13', '22', '31'];
  expect(days.map(day => formatPolicyDate(`2025-03-${day}T12:00:00`))).toEqual(
    ['1st', '2nd', '3rd', '4th', '11th', '12th', '13th', '22nd', '31st'].map(day => `Mar ${day} 2025`),
  );
  expect(formatPolicyDate('soon')).toBe('soon');
});

test.each([
  [
    'https://a.example/t?v=1&f=t.PDF',
    'https://v',
    'https://v?url=https%3A%2F%2Fa.example%2Ft%3Fv%3D1%26f%3Dt.PDF&embedded=true',
  ],
  ['https://a.example/t.pdf?v=1', 'https://v', 'https://a.example/t.pdf?v=1'],
  ['https://a.example/t.pdf', '', undefined],
])('%s with the viewer "%s"', (url, viewer, address) => {
  expect(resolveWebViewUrl(url, viewer)).toBe(address);
});
