/*
 * Renders the rewards list and the coupon reveal flow inside the app and checks what the rider can
 * find there. The list test sets the backend's answer, renders, lets time pass and then reads the
 * rows. The voucher test skips the list: it maps a reward straight to the flow's params and opens
 * the part with the terms.
 */
import { screen } from '@testing-library/react-native/pure';
import { backend } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { CouponRevealFlow } from './CouponRevealFlow';
import { MyRewardsFlow } from './MyRewardsFlow';
import { summaryToCouponParams } from './reward-mappings';

/**
 * Card and detail are the parts that vary between tests. Detail is spread last, so a case can
 * replace the empty links or add a footnote.
 */
const reward = (unlockId: string, card: object, detail: object) => ({
  unlockId,
  campaignName: 'c',
  cohortName: 'c',
  rewardTitle: 'Coffee',
  sponsorName: 'Kaapi',
  couponValidTill: '2026-12-30T20:00:00Z',
  status: 'Active' as const,
  redemptionTargetType: 'Internal' as const,
  unlockedAt: '2026-12-20T10:00:00Z',
  presentation: { card, detail: { headline: 'Coffee', body: {}, links: [], ...detail } },
});

beforeEach(signedInRider);

test('a voucher tells its last day in India, or how long it holds in its campaign’s own words', async () => {
  backend.answer('GET /rewards', [
    reward('dated', { title: 'Dated' }, {}),
    reward('worded', { title: 'Worded', subtitlePrefix: 'Ends with the monsoon' }, {}),
  ]);
  renderInApp(<MyRewardsFlow />);
  await pass(1000);
  // 20:00 UTC on 30 December is 01:30 on the 31st in India, so a date read in UTC would fail here.
  screen.getByText('Kaapi · Valid until 31 Dec, 2026');
  screen.getByText('Kaapi · Ends with the monsoon');
});

test.each([
  ['terms of its own', { footnote: 'One each' }, true],
  [
    'an address for its terms',
    { links: [{ label: 'TERMS_AND_CONDITIONS', url: 'https://a.example' }] },
    true,
  ],
  ['no terms', {}, false],
])('a voucher with %s', async (_, detail, hasTerms) => {
  const params = summaryToCouponParams(reward('r', { title: 'Coffee' }, detail));
  // Mapping may give nothing, and the spread below needs real params.
  if (!params) throw new Error('The voucher can’t be shown');
  renderInApp(<CouponRevealFlow {...params} />);
  await rider.press('coupon-reveal-how-to');
  await pass(1000);
  expect(screen.queryByTestId('voucher-terms') !== null).toBe(hasTerms);
});
