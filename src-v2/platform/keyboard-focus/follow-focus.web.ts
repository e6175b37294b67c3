import { groupRadios } from './radio-groups';

const LOOK_EVERY_MS = 100;
/** Until then a press has opened what it opens. */
const OPENED_MS = 2500;
/** For who taps, a screen whose code or data takes longer leaves the focus where it is. */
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
/** Who taps gets no field back: the phone's keyboard would open by itself. */
let isTapping = false;

/** Names the page after the screen in front, also once its title changes. A search has none, but a field with a name. */
function namePage() {
  const title = titleOf(document) ?? firstInReach(document, 'input');
  document.title = [title?.ariaLabel ?? title?.textContent, appName].filter(Boolean).join(' · ');
  titleChange.disconnect();
  if (title) titleChange.observe(title, { characterData: true, childList: true, subtree: true });
}
const titleChange = new MutationObserver(namePage);

const isNowhere = (active: Element | null) => !active || active === document.body || !isInReach(active);

/** Whether what the rider was on has gone. It is still there when they have left the page with the Tab key. */
const hasGone = () => isNowhere(document.activeElement) && !!last && !isInReach(last);

/** What is known since the last press or new screen. */
interface Watch {
  startedAt: number;
  leavesTabBar: boolean;
  /** The title under which the rider goes on with the Tab key. */
  under?: HTMLElement | undefined;
  placed?: Element | undefined;
  /** Has the focus until the title is there. */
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

/** Goes back to where the rider was on this screen, else to the title of what has opened. */
function placeFocus() {
  const { place, title } = inFront();
  // Only what they were on has gone, such as a row of a list: the Tab key goes on beside it.
  const isSameScreen = !!title && title === watch.under && hasGone();
  const back = visited.findLast(
    element =>
      (isSameScreen || covered.has(element)) &&
      isInReach(element) &&
      place.contains(element) &&
      !element.matches(':disabled') &&
      !(isTapping && element.matches(TYPED_IN)),
  );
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
 * Looks whether the focus has been lost, as it is when the pressed button has gone. At the keyboard the look goes on:
 * an answer that comes later can take away what the rider has reached with the Tab key.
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
  if (hasGone()) {
    // From nowhere the key could lead out of the page, and does so while the next screen is still loading.
    look();
    if (!hasGone() || isOpening()) event.preventDefault();
    return;
  }
  // The rider goes on from here, so what they were on before they came back no longer counts.
  for (const element of visited) if (isInReach(element)) covered.delete(element);
  lookAfterFocus({ leavesTabBar: false, under: inFront().title });
}

/** Enter that is held down would go on pressing whatever gets the focus next, such as the button that stops an SOS. */
function onKeyDown(event: KeyboardEvent) {
  // A phone's keyboard only types into fields.
  const isInField = event.target instanceof Element && event.target.matches(TYPED_IN);
  if (!isInField || event.key === 'Tab') isTapping = false;
  if (event.key === 'Tab') onTab(event);
  if (event.repeat && event.key === 'Enter' && !(event.target instanceof HTMLTextAreaElement))
    event.preventDefault();
}

/** Keeps the keyboard and the screen reader from losing their place, and names the page after the screen in front. */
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
