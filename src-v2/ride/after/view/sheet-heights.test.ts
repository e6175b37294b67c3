/*
 * Checks the two sheet heights for both steps of a rating. Each row of the table overrides a
 * shared base and gives the expected lower and upper height.
 */
import { RatingScreenType } from '@/booking/ride-record';
import { reviewSnapPoints } from './sheet-heights';

/**
 * Has no `screenHeight`, so a row built on it must add one.
 */
const stars = { step: RatingScreenType.Review, rating: -1, bottom: 20, hasTip: true };
const questions = { ...stars, step: RatingScreenType.Feedback, screenHeight: 1000 };

// With 588 of 1000 kept free, the usual height is 500 + 20 = 520 and the room left is 1000 - 588 -
// 12 = 400, so 400 wins. With 900 only 88 would be left, and the limit of 520 - 140 = 380 holds.
// Results are rounded because products such as 0.41 × 600 needn't be exact.
test.each<[string, Parameters<typeof reviewSnapPoints>[0], number[]]>([
  ['questions for few stars', { ...questions, rating: 2 }, [400, 760]],
  ['questions for more stars', { ...questions, rating: 3 }, [400, 780]],
  ['stars', { ...stars, screenHeight: 700 }, [369, 370]],
  ['stars on a small phone', { ...stars, screenHeight: 600 }, [265, 266]],
  ['stars without a tip', { ...stars, screenHeight: 600, hasTip: false }, [299, 300]],
  ['makes way for what is above', { ...stars, screenHeight: 1000, keptFree: 588 }, [399, 400]],
  ['but not too much', { ...stars, screenHeight: 1000, keptFree: 900 }, [379, 380]],
  ['never on a small phone', { ...stars, screenHeight: 600, keptFree: 500 }, [265, 266]],
  ['a short card', { ...stars, screenHeight: 1000, isShort: true }, [399, 400]],
  ['a short card that makes way', { ...stars, screenHeight: 700, keptFree: 600, isShort: true }, [229, 230]],
])('%s', (_, sheet, points) => {
  expect(reviewSnapPoints(sheet).map(Math.round)).toEqual(points);
});
