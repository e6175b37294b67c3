/*
 * Checks the JSON rows through the text they render, and the list comparison through its results.
 */
import { render } from '@testing-library/react-native';
import { View } from 'react-native';
import { isEqualStringArr } from './is-equal-string-arr';
import { monacoReader } from './monaco-reader';

test('an object is shown member by member; anything else gives no rows', () => {
  expect([monacoReader('no JSON', {}, {}), monacoReader('[1]', {}, {})]).toEqual([[], []]);
  const text = JSON.stringify({ a: 1, b: { c: 'x', d: [2] }, e: null });
  const { getByText } = render(<View>{monacoReader(text, {}, {})}</View>);
  // `getByText` throws when a row is missing. The last members, `d` and `e`, have no comma, and
  // the array stays on one line.
  for (const row of ['"a":1,', '"b":{', '"c":"x",', '"d":[2]', '}', '"e":null']) getByText(row);
});

test('lists of texts are equal when they hold the same texts', () => {
  // The second "a" doesn't count, and neither does the order.
  expect(isEqualStringArr(['a', 'b', 'a'], ['b', 'a'])).toBe(true);
  expect(isEqualStringArr(['a', 'b'], ['a', 'b', 'c'])).toBe(false);
  expect(isEqualStringArr([], [])).toBe(true);
});
