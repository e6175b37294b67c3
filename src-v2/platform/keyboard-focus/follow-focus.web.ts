import { groupRadios } from './radio-groups';

const LOOK_EVERY_MS = 100;
/** Within this time a press has opened its screen or dialog. */
const OPENED_MS = 2500;
/** After a tap, the focus is watched for this long while the screen is still loading. */
const LOADED_MS = 60_000;
const LOOK_LATER_EVERY_MS = 500;
const REMEMBERED = 20;

const PRESSABLE = 'a, button, input, [tabindex]';
const TYPED_IN = 'input, textarea';
const OPEN_DIALOG = '[role=dialog][aria-modal=true]';

/** Whether someone at the keyboard can get to an element: it shows, and lies in no hidden tab. */
const isInReach = (element: Element) =>
  element.getClientRects().length > 0 && !element.closest('[inert], [aria-hidden=true]');

const firstInReach = (place: ParentNode, selector: string) =>
  [...place.querySelectorAll<HTMLElement>(selector)].find(isInReach);

const titleOf = (place: ParentNode) => firstInReach(place, 'h1') ?? firstInReach(place, 'h2');

/** The dialog that lies over everything else, or the page, and what a screen reader begins with there. */
function inFront() {
  const dialog = [...document.querySelectorAll<HTMLElement>(OPEN_DIALOG)].filter(isInReach).at(-1);
  const place = dialog ?? document.body;
  return { place, title: titleOf(place) ?? dialog };
}

const STOP = 'a[href], button:enabled, input, textarea, [tabindex="0"]';
/** Scrolled areas that are no stop of the Tab key, since there is one inside. */
const passedAreas = new WeakSet<HTMLElement>();

const scrolls = (element: HTMLElement) => /auto|scroll/.test(getComputedStyle(element).overflow);

/** The Tab key stops at a scrolled area only where nothing inside can bring the rest into sight. */
function passScrolledAreas() {
  for (const area of document.querySelectorAll<HTMLElement>('div[tabindex]:not([role])')) {
    const isPassed = passedAreas.has(area);
    if (!isPassed && (area.tabIndex !== 0 || !scrolls(area))) continue;
    const isToPass = !!firstInReach(area, STOP);
    if (isToPass === isPassed) continue;
    area.tabIndex = isToPass ? -1 : 0;
    if (isToPass) passedAreas.add(area);
    else passedAreas.delete(area);
  }
}

/** What had the focus last, be it only a title. */
let last: Element | undefined;
/** The buttons and fields that the rider was on, the newest last. */
let visited: HTMLElement[] = [];
/** Those of them that another screen has covered. */
const covered = new WeakSet<HTMLElement>();

const BESIDE = 16;

const scrollsSideways = (element: HTMLElement) =>
  element.scrollWidth > element.clientWidth && getComputedStyle(element).overflowX === 'auto';

/** Browsers leave what is half in sight where it is, such as the last of a row that scrolls sideways. */
function showWhole(element: HTMLElement) {
  let row = element.parentElement;
  while (row && !scrollsSideways(row)) row = row.parentElement;
  if (!row) return;
  const [{ left, right }, sight] = [element.getBoundingClientRect(), row.getBoundingClientRect()];
  if (right > sight.right) row.scrollLeft += right - sight.right + BESIDE;
  else if (left < sight.left) row.scrollLeft -= sight.left - left + BESIDE;
}

function remember({ target }: Event) {
  if (target instanceof Element) last = target;
  if (!(target instanceof HTMLElement) || target.tabIndex < 0 || target.role === 'tab') return;
  if (target.matches(':focus-visible')) showWhole(target);
  const others = visited.filter(element => element !== target && element.isConnected);
  visited = [...others, target].slice(-REMEMBERED);
}

function focusTitle(title: HTMLElement) {
  // It takes the focus to be read, not to be pressed.
  title.tabIndex = -1;
  title.style.outline = 'none';
  title.focus({ preventScroll: true });
}

let appName = '';
/** True after a tap. Then no text field gets the focus back, since that would open the phone's keyboard. */
let isTapping = false;

/**
 * Names the page after the screen in front, also once its title changes. A screen without a title, such as a
 * search, goes by the name of its first input.
 */
function namePage() {
  const title = titleOf(document) ?? firstInReach(document, 'input');
  const name = [title?.ariaLabel ?? title?.textContent, appName].filter(Boolean).join(' · ');
  if (document.title !== name) document.title = name;
  titleChange.disconnect();
  if (title) titleChange.observe(title, { characterData: true, childList: true, subtree: true });
}
const titleChange = new MutationObserver(namePage);

const isNowhere = (active: Element | null) => !active || active === document.body || !isInReach(active);

/**
 * Whether the element that had the focus last has gone. It hasn't when the rider has left the page with the
 * Tab key.
 */
const hasGone = () => isNowhere(document.activeElement) && !!last && !isInReach(last);

/** What is known since the last press or new screen. */
interface Watch {
  startedAt: number;
  leavesTabBar: boolean;
  /** The title of the screen on which the rider last pressed the Tab key. */
  under?: HTMLElement | undefined;
  placed?: Element | undefined;
  /** The button that has the focus until the screen has a title. */
  standIn?: Element | undefined;
}
let watch: Watch = { startedAt: 0, leavesTabBar: false };
let timer: ReturnType<typeof setTimeout> | undefined;

const isOpening = () => Date.now() - watch.startedAt < OPENED_MS;

function isLost() {
  const { activeElement: active } = document;
  const isOnTabBar = watch.leavesTabBar && active?.role === 'tab';
  const isStandIn = active === watch.standIn && !!titleOf(document);
  return hasGone() || (document.hasFocus() && (isOnTabBar || isStandIn || isNowhere(active)));
}

/**
 * What has been drawn in the place of the element that had the focus last, such
 * as the first row of a new list.
 */
function successorIn(place: ParentNode) {
  const testId = last instanceof HTMLElement && last.dataset.testid;
  return testId ? firstInReach(place, `[data-testid="${CSS.escape(testId)}"]:not(:disabled)`) : undefined;
}

/** Goes back to where the rider was on this screen, else to the title of what has opened. */
function placeFocus() {
  const { place, title } = inFront();
  // Only the focused element has gone, such as a row of a list. What took its place gets the
  // focus, or the one visited before it.
  const isSameScreen = !!title && title === watch.under && hasGone();
  const visitedBefore = () =>
    visited.findLast(
      element =>
        (isSameScreen || covered.has(element)) &&
        isInReach(element) &&
        place.contains(element) &&
        !element.matches(':disabled') &&
        !(isTapping && element.matches(TYPED_IN)),
    );
  const back = (isSameScreen ? successorIn(place) : undefined) ?? visitedBefore();
  // A screen without a title begins at its first button.
  const standIn = title || isOpening() ? undefined : firstInReach(place, 'button:enabled');
  const button = back ?? standIn;
  if (button) button.focus({ preventScroll: true });
  else if (title) focusTitle(title);
  if (back) covered.delete(back);
  const placed = button ?? title;
  watch = { ...watch, placed, standIn, leavesTabBar: watch.leavesTabBar && !placed };
}

/**
 * Looks whether the focus has been lost, as it is when the pressed button has gone. At the keyboard the look
 * goes on: an answer that comes later can take away what the rider has reached with the Tab key.
 */
function look() {
  namePage();
  for (const element of visited) if (!isInReach(element)) covered.add(element);
  if (isLost()) placeFocus();
  // What has the focus now can be drawn anew when the rest of the screen has loaded.
  const { activeElement: now, body } = document;
  const isLoading = Date.now() - watch.startedAt < LOADED_MS && (now === body || now === watch.placed);
  clearTimeout(timer);
  if (isOpening()) timer = setTimeout(look, LOOK_EVERY_MS);
  else if (isLoading || !isTapping) timer = setTimeout(look, LOOK_LATER_EVERY_MS);
}

function lookAfterFocus(how: Pick<Watch, 'leavesTabBar' | 'under'>) {
  watch = { ...how, startedAt: Date.now() };
  clearTimeout(timer);
  timer = setTimeout(look, LOOK_EVERY_MS);
}
const onNewScreen = () => lookAfterFocus({ leavesTabBar: true });

function onTab(event: KeyboardEvent) {
  passScrolledAreas();
  if (hasGone()) {
    // The focused element has gone, and the Tab key could lead out of the page. So the key only brings the
    // focus back, or does nothing while the next screen is opening.
    look();
    if (!hasGone() || isOpening()) event.preventDefault();
    return;
  }
  // The rider goes on from here, so the focus needn't return to what had it on an earlier visit.
  for (const element of visited) if (isInReach(element)) covered.delete(element);
  lookAfterFocus({ leavesTabBar: false, under: inFront().title });
}

/**
 * Enter that is held down would go on pressing whatever gets the focus next, such
 * as the button that stops an SOS.
 */
function onKeyDown(event: KeyboardEvent) {
  // A phone's keyboard only types into fields.
  const isInField = event.target instanceof Element && event.target.matches(TYPED_IN);
  if (!isInField || event.key === 'Tab') isTapping = false;
  if (event.key === 'Tab') onTab(event);
  if (event.repeat && event.key === 'Enter' && !(event.target instanceof HTMLTextAreaElement))
    event.preventDefault();
}

/**
 * Keeps the keyboard and the screen reader from losing their place, and names the
 * page after the screen in front.
 */
export function followFocus(onScreenChange: (look: () => void) => () => void) {
  const onPress = (event: Event) => {
    const { target } = event;
    if (event instanceof KeyboardEvent && event.key === 'Tab') return;
    if (target instanceof Element && target.closest(PRESSABLE)) lookAfterFocus({ leavesTabBar: false });
  };
  const onPointerDown = () => {
    isTapping = true;
  };
  appName = document.title;
  // The first tap can come before this code does.
  isTapping = navigator.userActivation?.hasBeenActive ?? false;
  const ungroup = groupRadios();
  onNewScreen();
  const stop = onScreenChange(onNewScreen);
  document.addEventListener('focusin', remember);
  document.addEventListener('keydown', onKeyDown, true);
  document.addEventListener('pointerdown', onPointerDown, true);
  for (const type of ['click', 'keyup']) document.addEventListener(type, onPress, true);
  return () => {
    stop();
    ungroup();
    clearTimeout(timer);
    titleChange.disconnect();
    document.removeEventListener('focusin', remember);
    document.removeEventListener('keydown', onKeyDown, true);
    document.removeEventListener('pointerdown', onPointerDown, true);
    for (const type of ['click', 'keyup']) document.removeEventListener(type, onPress, true);
  };
}
