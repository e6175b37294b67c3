import { act, screen } from '@testing-library/react-native/pure';
import { DeviceEventEmitter } from 'react-native';
import { State } from 'react-native-gesture-handler';
import { fireGestureHandler } from 'react-native-gesture-handler/jest-utils';
import type { Sign } from '../ways/way';

/** Something on the screen that the rider can use now. */
export interface Target {
  name: string;
  isField: boolean;
  use(words: string): unknown;
}

// biome-ignore lint/suspicious/noExplicitAny: components of every kind
type Props = Record<string, any>;

/**
 * A component or a view, as React keeps it. Going through these is much quicker
 * than the testing library's search.
 */
interface Node {
  type: unknown;
  memoizedProps: Props | string | null;
  child: Node | null;
  sibling: Node | null;
  return: Node | null;
  stateNode: object | null;
}

const ACROSS_THE_SCREEN = 1000;
const LONGEST_NAME = 40;

const isView = ({ type }: Node) => typeof type === 'string';
const propsOf = ({ memoizedProps }: Node): Props =>
  typeof memoizedProps === 'object' ? (memoizedProps ?? {}) : {};

function childrenOf({ child }: Node): Node[] {
  const children: Node[] = [];
  for (let next = child; next; next = next.sibling) children.push(next);
  return children;
}

/**
 * The next views inside. Each look at the screen asks all views for them, so it makes one list and no more.
 */
function viewsIn(node: Node, found: Node[] = []): Node[] {
  for (let next = node.child; next; next = next.sibling) {
    if (isView(next)) found.push(next);
    else viewsIn(next, found);
  }
  return found;
}

const wordsIn = (node: Node): string =>
  typeof node.memoizedProps === 'string'
    ? node.memoizedProps
    : childrenOf(node).map(wordsIn).join(' ').trim();

/** The property of the view, or else of the components that consist of nothing but it. */
function find(view: Node, name: string) {
  for (let next: Node | null = view; next && (next === view || !isView(next)); next = next.return) {
    const found = propsOf(next)[name];
    if (found !== undefined) return found;
  }
  return undefined;
}

const displayOf = (style: unknown): unknown =>
  Array.isArray(style)
    ? style.reduce((display, next) => displayOf(next) ?? display, undefined)
    : (style as Props | undefined)?.display;

function isOutOfReach(view: Node, countsCovered: boolean) {
  const { activityState, importantForAccessibility, pointerEvents, style, testID } = propsOf(view);
  const isCovered = testID === 'behind-sheets';
  return (
    activityState === 0 ||
    (importantForAccessibility === 'no-hide-descendants' && !(isCovered && countsCovered)) ||
    pointerEvents === 'none' ||
    displayOf(style) === 'none'
  );
}

/**
 * The view and all within reach inside it. Of screens on top of each other, only the last one can be reached.
 */
function allReachable(view: Node, countsCovered = false, found: Node[] = []): Node[] {
  found.push(view);
  const inside = viewsIn(view);
  const isScreen = ({ type }: Node) => view.type === 'RNSScreenStack' && type === 'RNSScreen';
  const top = inside.findLast(isScreen);
  for (const child of inside) {
    if (!isOutOfReach(child, countsCovered) && (child === top || !isScreen(child)))
      allReachable(child, countsCovered, found);
  }
  return found;
}

const EVENT = { nativeEvent: {}, stopPropagation() {}, preventDefault() {}, persist() {} };

function useOf(view: Node): Target['use'] | undefined {
  const props = propsOf(view);
  if (props.accessibilityState?.disabled || props['aria-disabled'] || find(view, 'disabled'))
    return undefined;
  if (view.type === 'TextInput' && props.onChangeText) {
    return words => {
      props.onFocus?.(EVENT);
      props.onChangeText(words);
    };
  }
  const gesture = /slide/.test(props.testID ?? '') && find(view, 'gesture');
  if (gesture) {
    return () =>
      fireGestureHandler(gesture.toGestureArray()[0], [
        { state: State.END, translationX: ACROSS_THE_SCREEN },
      ]);
  }
  if (props.onValueChange) return () => props.onValueChange(!props.value);
  const onPress = (props.onClick || view.type === 'Text') && find(view, 'onPress');
  return onPress ? () => onPress(EVENT) : undefined;
}

const allViews = (countsCovered = false) =>
  allReachable(
    Reflect.get(screen.UNSAFE_root, '_currentFiber').call(screen.UNSAFE_root) as Node,
    countsCovered,
  );

/**
 * A sheet as high as the screen, such as a ticket's. In a test it lies where it is
 * mounted, not above all screens.
 */
const isWholeSheet = (view: Node) =>
  !!find(view, 'containerComponent') && !!find(view, 'snapPoints')?.includes('100%');

/** The views within reach. A dialog keeps the rider from what lies behind it. */
function viewsInFront(): Node[] {
  const all = allViews();
  const dialog = all.findLast(({ type }) => type === 'Modal') ?? all.findLast(isWholeSheet);
  return dialog ? allReachable(dialog) : all;
}

const targetsAmong = (views: readonly Node[]): Target[] =>
  views.flatMap(view => {
    const use = useOf(view);
    if (!use) return [];
    const { testID, accessibilityLabel } = propsOf(view);
    const name = `${testID ?? view.type} "${(accessibilityLabel ?? wordsIn(view)).slice(0, LONGEST_NAME)}"`;
    return { name, use, isField: view.type === 'TextInput' };
  });

const textOf = (node: Node): string =>
  typeof node.memoizedProps === 'string' ? node.memoizedProps : childrenOf(node).map(textOf).join('');

/** The uppermost view of that kind within reach. */
const viewAt = (sign: Sign) =>
  viewsInFront().findLast(view =>
    typeof sign === 'string'
      ? propsOf(view).testID === sign
      : view.type === 'Text' && sign.test(textOf(view).trim()),
  );

export const shows = (sign: Sign) => !!viewAt(sign);

const isControl = (view: Node) => {
  const { onClick, onChangeText, onValueChange, testID } = propsOf(view);
  return !!(onClick || onChangeText || onValueChange || /slide/.test(testID ?? ''));
};

/**
 * What the rider uses who presses there: the view itself, or the button around it.
 * Nothing while that is disabled.
 */
export function targetAt(sign: Sign): Target | undefined {
  const view = viewAt(sign);
  let control: Node | null = view ?? null;
  while (control && !(isView(control) && isControl(control))) control = control.return;
  return targetsAmong([control ?? view].filter(found => found !== undefined))[0];
}

const layout = { x: 0, y: 0, width: 412, height: 300 };
const measured = new WeakSet<object>();

/** Nothing has a size in a test, and some screens wait for theirs. Tells each view one, once. */
export function layOut() {
  const isWaiting = ({ stateNode }: Node) => !!stateNode && !measured.has(stateNode);
  for (const view of allViews().filter(isWaiting)) {
    const { onLayout } = propsOf(view);
    if (!onLayout || !view.stateNode) continue;
    measured.add(view.stateNode);
    act(() => void onLayout({ ...EVENT, nativeEvent: { layout } }));
  }
}

/** All that can be used now. */
export const targetsOnScreen = () => targetsAmong(viewsInFront());

/** The same with what lies behind a dialog or a sheet. */
export const targetsWithinReach = () => targetsAmong(allViews(true));

export const wordsOnScreen = () =>
  viewsInFront()
    .filter(({ type }) => type === 'Text')
    .map(wordsIn)
    .join('\n');

/** Presses the phone's back button. */
export const pressBack = () => DeviceEventEmitter.emit('hardwareBackPress');
