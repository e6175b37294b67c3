/*
 * Renders list components inside the app's context and drives them as a rider would, by presses,
 * scrolls and changes of size. The checks look at what is shown, what screen readers are told and
 * which callbacks run. Two mocks are shared by the whole module, but only the first test reads
 * their calls.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { ScrollView } from 'react-native';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { ContextWrapper } from '@/shell/start/ContextWrapper';
import { CollapsibleCard } from '../spare/CollapsibleCard';
import { Text } from '../text/Text';
import { ConversationLog } from './ConversationLog';
import { DropdownCard } from './DropdownCard';
import { GenericList, type ListRow } from './GenericList';

const announce = jest.spyOn(screenReader, 'announce').mockReturnValue();
const show = (element: ReactElement) => render(<ContextWrapper>{element}</ContextWrapper>);

const onPressListItem = jest.fn();
/**
 * One row for each case: with a chevron, disabled, destructive with a subtitle, and without a
 * title.
 */
const rows: ListRow[] = [
  { key: 'edit', titleTextKey: 'Edit', hasChevron: true, onPressListItem },
  { key: 'save', titleTextKey: 'Save', isDisabled: true, onPressListItem },
  { key: 'cancel', titleTextKey: 'Cancel', subtitle: '₹30', isDestructive: true, onPressListItem },
  { key: 'none', onPressListItem },
];

test('a grouped list says what its rows are and what was chosen', () => {
  show(<GenericList list={rows} sectionTitleTextKey="Help" />);
  const buttons = screen.getAllByRole('button');
  expect(buttons.map(({ props }) => [props.accessibilityLabel, props.accessibilityHint])).toEqual([
    ['Edit', 'Double tap to navigate'],
    ['Save', 'This option is currently disabled'],
    ['Cancel, ₹30, Warning', 'Double tap to select'],
    ['', 'Double tap to select'],
  ]);
  for (const button of buttons) fireEvent.press(button);
  // "save" is missing because its row is disabled, though it was pressed too.
  expect(onPressListItem.mock.calls).toEqual([['edit'], ['cancel'], ['none']]);
  // The heading comes first, as it is announced on mount. The row without a title calls back but
  // announces nothing.
  expect(announce.mock.calls).toEqual([['Help list'], ['Edit selected'], ['Cancel selected']]);
});

test('a collapsible card shows its body on demand', () => {
  show(
    <CollapsibleCard title="Fare  Details">
      <Text textWithoutTranslation="Base fare" />
    </CollapsibleCard>,
  );
  expect(screen.queryByText('Base fare')).toBeNull();
  // The title has two spaces and a capital in each word. The id has neither.
  fireEvent.press(screen.getByTestId('faredetails-toggle'));
  expect(screen.getByText('Base fare')).toBeTruthy();
});

test('a dropdown card starts as it is told, and tells of each press', () => {
  const onToggle = jest.fn();
  show(
    <DropdownCard testID="fares" titleTextKey="Help" initialState onToggle={onToggle}>
      <Text textWithoutTranslation="Toll" />
    </DropdownCard>,
  );
  expect(screen.getByText('Toll')).toBeTruthy();
  fireEvent.press(screen.getByTestId('fares'));
  expect(screen.queryByText('Toll')).toBeNull();
  // Counts the press alone: starting open isn't reported.
  expect(onToggle).toHaveBeenCalledTimes(1);
});

test('a conversation stays at its end as more comes, until the rider reads further up', () => {
  const scrollToEnd = jest.spyOn(ScrollView.prototype, 'scrollToEnd');
  show(<ConversationLog testID="log" />);
  const log = screen.getByTestId('log');
  const scrollTo = (y: number, height: number) =>
    fireEvent.scroll(log, {
      nativeEvent: { contentOffset: { y }, contentSize: { height }, layoutMeasurement: { height: 700 } },
    });
  // Clears the spy first, so that only a scroll caused by this change of height counts.
  const isFollowed = (height: number) => {
    scrollToEnd.mockClear();
    fireEvent(log, 'contentSizeChange', 400, height);
    return scrollToEnd.mock.calls.length > 0;
  };
  expect(isFollowed(1000)).toBe(true);
  // The known height is still 1000, so this event is ignored. Taken at its word, 300 + 700 = 1000
  // would fall short of 1100 - 40 = 1060 and end the following.
  scrollTo(300, 1100); // The next message is there before its height is known.
  expect(isFollowed(1100)).toBe(true);
  // The height is known now, and 100 + 700 = 800 is below 1060: the rider has left the end.
  scrollTo(100, 1100);
  expect(isFollowed(1200)).toBe(false);
  // 500 + 700 = 1200 reaches past 1200 - 40 = 1160, so following starts again.
  scrollTo(500, 1200);
  expect(isFollowed(1300)).toBe(true);
});
