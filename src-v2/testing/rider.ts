import { act, fireEvent, screen, within } from '@testing-library/react-native/pure';
import { StyleSheet } from 'react-native';
import { State } from 'react-native-gesture-handler';
import { fireGestureHandler } from 'react-native-gesture-handler/jest-utils';
import type { ReactTestInstance } from 'react-test-renderer';
import { turn } from './fresh-app';
import { eventually, pass } from './time';
import type { Rider, Sign } from './ways/way';

const FIND_WITHIN_MS = 10_000;
/** Searching a whole screen takes long, so it is done no more often than this. */
const LOOK_EVERY_MS = 250;
const WAKES_WITHIN_MS = 1500;
const ACROSS_THE_SCREEN = 1000;

const all = (sign: Sign) =>
  typeof sign === 'string' ? screen.queryAllByTestId(sign) : screen.queryAllByText(sign);

const layout = { x: 0, y: 0, width: 412, height: 300 };
const measured = new WeakSet();

/** Nothing has a size in a test, and some screens wait for theirs. Tells each view one, once. */
function layOut() {
  const waiting = screen.UNSAFE_root.findAll(
    view => typeof view.type === 'string' && view.props.onLayout && !measured.has(view),
  );
  for (const view of waiting) {
    measured.add(view);
    act(() => void view.props.onLayout({ nativeEvent: { layout }, persist() {} }));
  }
}

function look(sign: Sign) {
  layOut();
  // The last one is the uppermost.
  const element = all(sign).at(-1);
  if (!element) throw new Error(`${sign} is not on the screen`);
  return element;
}

const find = (sign: Sign, withinMs = FIND_WITHIN_MS) => eventually(() => look(sign), withinMs, LOOK_EVERY_MS);

/** Whether a press gets through to it. A sheet takes none while it comes. */
function isReached(element: ReactTestInstance | null): boolean {
  if (!element) return true;
  const { pointerEvents, style } = element.props;
  const lets = pointerEvents ?? StyleSheet.flatten(style)?.pointerEvents;
  return lets !== 'none' && lets !== 'box-only' && isReached(element.parent);
}

/** Gives a disabled button a moment to become enabled, as it does when the map has come to rest. */
async function findAwake(sign: Sign) {
  await find(sign);
  const isAwake = () => {
    const element = look(sign);
    if (element.props.accessibilityState?.disabled || !isReached(element))
      throw new Error(`${sign} takes no press`);
  };
  await eventually(isAwake, WAKES_WITHIN_MS, LOOK_EVERY_MS).catch(() => {});
  return look(sign);
}

/** Works what a test has rendered. Faked time passes until the thing shows. */
export const rider: Rider = {
  async press(sign) {
    fireEvent.press(await findAwake(sign));
    await pass(0);
  },
  async type(testId, text) {
    const field = await find(testId);
    fireEvent(field, 'focus');
    fireEvent.changeText(field, text);
    await pass(0);
  },
  async slide(testId) {
    let detector = await find(testId);
    while (!detector.props.gesture && detector.parent) detector = detector.parent;
    const [drag] = detector.props.gesture.toGestureArray();
    await act(async () => fireGestureHandler(drag, [{ state: State.END, translationX: ACROSS_THE_SCREEN }]));
  },
  sees: (sign, withinMs = 0) => find(sign, withinMs).then(Boolean, () => false),
  shown: async () => screen.queryAllByTestId(/./).map(({ props }) => props.testID),
  turn: (knob, ...to) => act(async () => turn(knob, ...to)),
};

/** Presses a button that stands in several rows, in the one that is named. */
export async function pressWithin(row: string | RegExp, testId: string) {
  const find = () => within(screen.getByTestId(row)).getByTestId(testId);
  await eventually(() => expect(isReached(find())).toBe(true), FIND_WITHIN_MS, LOOK_EVERY_MS);
  fireEvent.press(find());
  await pass(0);
}

/** Taps a button twice, the second time before it can be disabled. */
export async function tapTwice(sign: Sign) {
  const button = await findAwake(sign);
  fireEvent.press(button);
  await pass(0);
  fireEvent.press(button);
  await pass(0);
}

/** What a screen reader, a switch or the voice does with a control in place of a finger. */
export async function doWithoutFinger(testId: string, actionName = 'activate') {
  fireEvent(await findAwake(testId), 'accessibilityAction', { nativeEvent: { actionName } });
  await pass(0);
}
