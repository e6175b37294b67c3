import { groupRadios } from './radio-groups';

const LOOK_EVERY_MS = 100;
/** Until then a press has opened what it opens. */
const OPENED_MS = 2500;
/** A screen whose code or data takes longer leaves the focus where it is. */
const LOADED_MS = 60_000;
const LOOK_FOR_SLOW_EVERY_MS = 500;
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

/** What the rider was on, the newest last. */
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
/** The rider goes on with the Tab key, which also leads out of the page. */
let isGoingOn = false;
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

let timer: ReturnType<typeof setTimeout> | undefined;

/**
 * Looks for a while after a press or a new screen whether the focus has been lost, as it is when the pressed button has
 * gone. It then goes back to where the rider was on this screen, else to the title of what has opened.
 */
function lookAfterFocus(isNewScreen: boolean) {
  const startedAt = Date.now();
  let leavesTabBar = isNewScreen;
  let placed: Element | undefined;
  /** Has the focus until the title is there. */
  let standIn: Element | undefined;

  function look() {
    namePage();
    for (const element of visited) if (!isInReach(element)) covered.add(element);

    const { activeElement: active } = document;
    const isOnTabBar = leavesTabBar && active?.role === 'tab';
    const isStandIn = active === standIn && !!titleOf(document);
    const isNowhere = !active || active === document.body || isOnTabBar || isStandIn || !isInReach(active);
    const isLost = isNowhere && !isGoingOn && document.hasFocus();
    if (isLost) {
      const dialog = [...document.querySelectorAll<HTMLElement>(OPEN_DIALOG)].filter(isInReach).at(-1);
      const place = dialog ?? document.body;
      const back = visited.findLast(
        element =>
          covered.has(element) &&
          isInReach(element) &&
          place.contains(element) &&
          !(isTapping && element.matches(TYPED_IN)),
      );
      const title = titleOf(place) ?? dialog;
      // A screen without a title begins at its first button.
      const isUntitled = !title && Date.now() - startedAt > OPENED_MS;
      standIn = isUntitled ? firstInReach(place, 'button') : undefined;
      const button = back ?? (standIn as HTMLElement | undefined);
      if (button) button.focus({ preventScroll: true });
      else if (title) focusTitle(title);
      if (back) covered.delete(back);
      placed = button ?? title;
      if (placed) leavesTabBar = false;
    }
    const time = Date.now() - startedAt;
    // What has the focus now can be drawn anew when the rest of the screen has loaded.
    const now = document.activeElement;
    const isWaiting = !isGoingOn && (now === document.body || now === placed);
    if (time < OPENED_MS) timer = setTimeout(look, LOOK_EVERY_MS);
    else if (isWaiting && time < LOADED_MS) timer = setTimeout(look, LOOK_FOR_SLOW_EVERY_MS);
  }
  isGoingOn = false;
  clearTimeout(timer);
  timer = setTimeout(look, LOOK_EVERY_MS);
}

/** Enter that is held down would go on pressing whatever gets the focus next, such as the button that stops an SOS. */
function onKeyDown(event: KeyboardEvent) {
  if (event.key === 'Tab') isGoingOn = true;
  // A phone's keyboard only types into fields.
  const isInField = event.target instanceof Element && event.target.matches(TYPED_IN);
  if (!isInField || event.key === 'Tab') isTapping = false;
  if (event.repeat && event.key === 'Enter' && !(event.target instanceof HTMLTextAreaElement))
    event.preventDefault();
}

/** Keeps the keyboard and the screen reader from losing their place, and names the page after the screen in front. */
export function followFocus(onScreenChange: (look: () => void) => () => void) {
  const onPress = (event: Event) => {
    const { target } = event;
    if (event instanceof KeyboardEvent && event.key === 'Tab') return;
    if (target instanceof Element && target.closest(PRESSABLE)) lookAfterFocus(false);
  };
  const onPointerDown = () => {
    isTapping = true;
  };
  appName = document.title;
  const ungroup = groupRadios();
  lookAfterFocus(true);
  const stop = onScreenChange(() => lookAfterFocus(true));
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
