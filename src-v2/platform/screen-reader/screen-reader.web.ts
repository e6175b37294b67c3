import type { ScreenReader } from './screen-reader';

const SAID_AFTER = 100;
/**
 * Whoever reads on to the end of the page must not find old news there, such as
 * an SOS that is about to be sent.
 */
const GONE_AFTER = 10_000;
let region: HTMLElement | undefined;

/** Screen readers say what is added to a region that was there before. */
function liveRegion() {
  if (region) return region;
  region = document.createElement('div');
  region.setAttribute('aria-live', 'polite');
  region.style.cssText = 'position:absolute;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
  document.body.append(region);
  return region;
}

const elementOf = (view: unknown) => view as HTMLElement;

function focus(view: unknown) {
  const element = elementOf(view);
  if (element.tabIndex < 0) element.tabIndex = -1;
  element.focus({ preventScroll: true });
}

export const screenReader: ScreenReader = {
  /** Browsers never say whether one is on. */
  watch: () => () => {},
  announce(text, options) {
    const place = liveRegion();
    place.setAttribute('aria-live', options?.interrupts ? 'assertive' : 'polite');
    setTimeout(() => {
      const line = document.createElement('p');
      line.textContent = text;
      place.replaceChildren(line);
      setTimeout(() => line.remove(), GONE_AFTER);
    }, SAID_AFTER);
  },
  moveFocusTo: focus,
  beginAt(title) {
    const { activeElement, body } = document;
    if (!activeElement || activeElement === body || activeElement.contains(elementOf(title))) focus(title);
  },
  setHidden(view, isHidden) {
    elementOf(view).inert = isHidden;
  },
};
