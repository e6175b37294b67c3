/*
 * Makes the list of vouchers that the rewards route returns. Short entries in `vouchers` are
 * expanded by `toReward` into the backend's longer form at each call, with dates reckoned from the
 * mock clock.
 */
import { mockClock } from '../mock-clock';

const DAY_MS = 86_400_000;

/**
 * `id` also becomes part of the unlock id, the campaign name and the host of both links, so it
 * must be unique and fit for a host name.
 */
interface Voucher {
  id: string;
  sponsor: string;
  title: string;
  detail: string;
  code?: string;
  /**
   * Counted from the moment of the request: with 12, the coupon ends 12 × 86,400,000 ms after the
   * mock clock's present, however often the list is fetched.
   */
  daysLeft: number;
  steps: string[];
}

const vouchers: Voucher[] = [
  {
    id: 'kaapi',
    sponsor: 'Kaapi Corner',
    title: 'A free filter coffee',
    detail: 'With any breakfast, at all 14 corners',
    code: 'RIDEKAAPI',
    daysLeft: 12,
    steps: ['Order a breakfast at the counter', 'Show this code before you pay', 'Your coffee comes with it'],
  },
  {
    id: 'pages',
    sponsor: 'Turned Pages',
    title: '₹100 off your next book',
    detail: 'On orders above ₹400',
    code: 'PAGES100',
    daysLeft: 30,
    steps: ['Open turned-pages.example', 'Fill your basket', 'Enter the code at checkout'],
  },
];

const toReward = ({ id, sponsor, title, detail, code, daysLeft, steps }: Voucher) => ({
  unlockId: `reward-${id}`,
  campaignName: id,
  cohortName: 'all',
  rewardTitle: title,
  sponsorName: sponsor,
  couponCode: code,
  couponValidTill: new Date(mockClock.now() + daysLeft * DAY_MS).toISOString(),
  status: 'Active',
  redemptionTargetType: 'ExternalUrl',
  unlockedAt: new Date(mockClock.now() - DAY_MS).toISOString(),
  presentation: {
    card: { title },
    detail: {
      headline: title,
      subheadline: detail,
      footnote: 'One voucher per person. It can’t be exchanged for money.',
      body: { content: steps },
      links: [
        { label: 'LINK_TO_REDEEM', url: `https://www.${id}.example/redeem` },
        { label: 'TERMS_AND_CONDITION', url: `https://www.${id}.example/terms` },
      ],
    },
  },
});

/** The last one can't be shown: it comes without its texts. */
export const rewards = () => {
  // The first reward is set apart to serve as the model for the extra one below.
  const [first, ...others] = vouchers.map(toReward);
  // The overrides must follow the spread to win over the copied values. The copy needs an unlock
  // id of its own, and its undefined `presentation` disappears when the answer is turned into
  // JSON.
  return [first, ...others, { ...first, unlockId: 'reward-empty', presentation: undefined }];
};
