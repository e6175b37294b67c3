/**
 * Makes a radio group one stop of the Tab key by leaving tabIndex 0 on a single radio and -1 on
 * the others. The keydown listener notes whether Tab was pressed before the focus moves, and the
 * focusin listener reads that to decide whether to record the group in `entered`. The arrow keys
 * work only on a recorded group, and moving the focus out of it gives its radios their 0 back.
 */
const STEPS: Record<string, number> = { ArrowDown: 1, ArrowRight: 1, ArrowUp: -1, ArrowLeft: -1 };

const radioOf = (target: EventTarget | null) =>
  target instanceof HTMLElement && target.role === 'radio' ? target : undefined;
const groupOf = (element: Element | undefined) => element?.closest('[role=radiogroup]') ?? undefined;

/** The group that the keyboard is in, and what can be chosen there. */
let entered: { group: Element; radios: HTMLElement[] } | undefined;
let isTabbing = false;

function stopAt(chosen: HTMLElement) {
  for (const radio of entered?.radios ?? []) radio.tabIndex = radio === chosen ? 0 : -1;
}

function onFocusIn({ target }: FocusEvent) {
  if (entered?.group.contains(target as Node)) return;
  // A radio left at -1 would be filtered out below when the group is entered again.
  for (const radio of entered?.radios ?? []) radio.tabIndex = 0;
  entered = undefined;
  const radio = radioOf(target);
  const group = groupOf(radio);
  if (!radio || !group || !isTabbing) return;
  const radios = [...group.querySelectorAll<HTMLElement>('[role=radio]')].filter(
    ({ tabIndex }) => tabIndex >= 0,
  );
  const chosen = radios.find(({ ariaChecked }) => ariaChecked === 'true') ?? radio;
  entered = { group, radios };
  stopAt(chosen);
  // This fires focusin again at once. Since `entered` is already set, that nested call returns at
  // its first check.
  if (chosen !== radio) chosen.focus();
}

function onKeyDown(event: KeyboardEvent) {
  isTabbing = event.key === 'Tab';
  const step = STEPS[event.key];
  const radio = radioOf(event.target);
  if (!step || !radio || !entered?.radios.includes(radio)) return;
  const there = entered.radios.filter(({ isConnected }) => isConnected);
  // Wraps at both ends. With three radios, up from the first gives -1 % 3 = -1, the last; down
  // from the last gives 3 % 3 = 0, the first.
  const next = there.at((there.indexOf(radio) + step) % there.length);
  if (!next) return;
  event.preventDefault();
  stopAt(next);
  next.focus();
}

/**
 * One stop of the Tab key for each group of choices, as browsers have it for their
 * own. The arrows lead through it.
 */
export function groupRadios() {
  const onPointerDown = () => {
    isTabbing = false;
  };
  document.addEventListener('focusin', onFocusIn);
  document.addEventListener('keydown', onKeyDown, true);
  document.addEventListener('pointerdown', onPointerDown, true);
  return () => {
    document.removeEventListener('focusin', onFocusIn);
    document.removeEventListener('keydown', onKeyDown, true);
    document.removeEventListener('pointerdown', onPointerDown, true);
  };
}
