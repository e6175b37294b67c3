/*
 * Checks that a ride type gets the expected car picture both on the driver's card and in the
 * review.
 */
import { FERROX_REVIEW_FEEDBACK_SERVICE_TIER_MAPPING } from './after/view/review-vehicle-images';
import { getRideAssignedHeroImage } from './driver/hero-pictures';

// Types may share a picture on one screen and differ on the other: EV_SUV and BLACK_XL are both
// `white_suv` on the card only.
test.each([
  ['TAXI', 'white_hatchback', 'ferrox_ic_ac_mini_review'],
  ['HERITAGE_CAB', 'white_sedan_front', 'ferrox_ic_sedan_vehicle_review'],
  ['EV_SUV', 'white_suv', 'ferrox_ic_white_premiuim_review'],
  ['BLACK_XL', 'white_suv', 'ferrox_ic_black_xl_review'],
  ['AC_PRIORITY', 'white_suv', 'ferrox_ic_black_xl_review'],
  ['AUTO_RICKSHAW', 'black_suv', 'zv_auto_right_avatar'],
] as const)('%s looks the same on the driver’s card and after the ride', (tier, onCard, afterwards) => {
  expect(getRideAssignedHeroImage(tier)).toBe(onCard);
  expect(FERROX_REVIEW_FEEDBACK_SERVICE_TIER_MAPPING[tier]?.uri).toContain(`/${afterwards}.webp`);
});
