/*
 * Tests the styling helpers together: component classes, the caching class lookup, colour
 * functions, line ends in wrapping rows and press styles.
 */
import { StyleSheet } from 'react-native';
import { endsLineFlags } from '../layout/ends-line-flags';
import { styleAdapter } from '../press/style-adapter';
import { toHexColor, withAlpha } from '../tokens/color-functions';
import { readableOn } from '../tokens/readable-on';
import { componentClasses } from './component-classes';
import { featureTailwind, tailwind } from './utility-classes';

test('component classes tell the looks of controls apart', () => {
  const bordered = tailwind.style('button-secondary-md');
  // Takes the outline off; what remains must equal the inverse button.
  const { borderWidth: _, borderColor: __, ...plain } = bordered;
  expect(bordered.borderWidth).toBe(1);
  expect(tailwind.style('button-secondary-inverse-md')).toEqual(plain);
  expect(tailwind.style('tag-secondary-md')).toMatchObject({
    borderRadius: 24,
    height: tailwind.style('button-primary-lg').height,
  });
});

test('in a flavour without tokens, controls keep what needs none', () => {
  const { height, paddingHorizontal, ...kept } = componentClasses()['tag-secondary-md'];
  // Both lengths come from tokens, while the radius of 24 and the border width are fixed numbers.
  expect([height, paddingHorizontal]).toEqual([undefined, undefined]);
  expect(kept).toMatchObject({ alignItems: 'center', borderWidth: 1, borderRadius: 24 });
});

test('a class string is worked out once, and knows the app’s colours and faces', () => {
  // Compares identity, not content: false is dropped and the rest joined with a space, so both
  // calls reach the same cached object.
  expect(tailwind.style('px-4', false, 'text-neutral900')).toBe(tailwind.style('px-4 text-neutral900'));
  expect(tailwind.style('text-blue1000_ferrox font-inter-semibold')).toEqual({
    color: '#823EFB',
    fontFamily: 'Inter-Semibold',
  });
  // Only the feature instance is configured with this face; the app's own leaves the class without
  // a family.
  expect(featureTailwind.style('font-cover-medium').fontFamily).toBe('Cover-Medium');
  expect(tailwind.style('font-cover-medium').fontFamily).toBeUndefined();
});

test('colours', () => {
  expect([toHexColor('ff0000'), toHexColor('#F00'), toHexColor('red'), toHexColor(null, '#000')]).toEqual([
    '#ff0000',
    '#F00',
    undefined,
    '#000',
  ]);
  // Half of 255 rounds to 128, which is 80 in hex. An alpha that is already there is replaced, not
  // added to.
  expect([withAlpha('#14171F', 0.5), withAlpha('#14171FFF', 0)]).toEqual(['#14171F80', '#14171F00']);
  expect(['#FFD506', '#C9252B', 'tomato'].map(readableOn)).toEqual(['#14171F', '#FFFFFF', '#FFFFFF']);
});

test('the last item of each line of a wrapping row is known once its neighbours are measured', () => {
  // Offsets of 0 and 0.4 count as one line, so the jump to 20 marks the second item. The last item
  // has no follower and stays unmarked.
  expect(endsLineFlags([0, 0.4, 20, 20], 4)).toEqual([false, true, false, false]);
  expect(endsLineFlags([0, undefined, 20], 3)).toEqual([false, false, false]);
});

test('a style for a press state is one record', () => {
  const byState = ({ pressed }: { pressed: boolean }) => [{ opacity: 1 }, pressed && { opacity: 0.5 }];
  expect(styleAdapter(byState, { pressed: true })).toEqual({ opacity: 0.5 });
  // Without a state, a style function gives no style at all.
  expect(styleAdapter(byState)).toBeUndefined();
  // The later entry wins, so top is 0 and not 1.
  expect(styleAdapter([{ top: 1 }, StyleSheet.absoluteFill])).toMatchObject({ top: 0, left: 0 });
});
