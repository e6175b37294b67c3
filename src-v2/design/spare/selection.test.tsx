/*
 * Tests how `useVariants` picks styles from a sheet, and how `SelectionList` keeps and reports a
 * choice. The first part calls the hook directly with small sheets; the second renders the list in
 * the app's context and reads the marks through accessibility roles.
 */
import { fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { ContextWrapper } from '@/shell/start/ContextWrapper';
import { SelectionList } from './SelectionList';
import { useVariants } from './variant-styles';

const root = { top: 0 };
const active = { top: 1 };
/**
 * A name joins the part, here `root`, with dimension and value pairs. The `top` values differ so
 * that a wrong pick shows up in the comparison.
 */
const sheet = {
  root,
  rootStateActive: { top: 2 },
  rootStateActiveStyleBoxed: active,
  rootSizeBig: { top: 3 },
};
const dimensions = { state: ['Default', 'Active', 'Disabled'], style: ['Open', 'Boxed'] };

// With two dimensions the combined entry has to fit: `Active` with `Open` gives the root alone,
// although `rootStateActive` exists.
test.each([
  ['both dimensions fit', dimensions, { state: 'Active', style: 'Boxed' }, {}, [root, active]],
  [
    'a flag stands in for the state',
    dimensions,
    { state: 'Default', style: 'Boxed' },
    { active: true },
    [root, active],
  ],
  ['one of two isn’t enough', dimensions, { state: 'Active', style: 'Open' }, {}, [root]],
  ['a dimension with one value', { size: ['Big'] }, { size: 'Big' }, {}, [root, sheet.rootSizeBig]],
])('variants: %s', (_, given, selected, flags, styles) => {
  const { result } = renderHook(() => useVariants(given, selected, sheet));
  expect(result.current.vstyles.root(flags)).toEqual(styles);
});

const onSelect = jest.fn();
/**
 * The given props come last, so a test can replace the defaults.
 */
const show = (props: Partial<ComponentProps<typeof SelectionList>>) =>
  render(
    <ContextWrapper>
      <SelectionList optionArray={['Female', 'Male']} onSelect={onSelect} {...props} />
    </ContextWrapper>,
  );
/**
 * The labels of the checked options, as a screen reader would get them.
 */
const chosen = () =>
  screen.queryAllByRole('radio', { checked: true }).map(option => option.props.accessibilityLabel);

test('a selection list starts with nothing chosen unless it is told to, and follows the rider', () => {
  show({ selectedIndex: 1 });
  // Position 1 is passed without `isSelected`, so it must not count.
  expect(chosen()).toEqual([]);
  fireEvent.press(screen.getByText('Female'));
  expect([chosen(), onSelect.mock.calls]).toEqual([['Female'], [[0]]]);
});

test('text keys win over texts; a list that is off takes no choice', () => {
  // The mock is shared with the test above, whose press would otherwise still be among the calls.
  onSelect.mockClear();
  show({ optionArrayTextKeys: ['Cancel', 'Save'], selectedIndex: 1, isSelected: true, disabled: true });
  fireEvent.press(screen.getByText('Cancel'));
  // "Save" stays marked and nothing is reported, so the press on "Cancel" had no effect.
  expect([chosen(), onSelect.mock.calls]).toEqual([['Save'], []]);
});
