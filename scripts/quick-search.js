// Tests search the screen all the time. For each view that it meets, the test renderer walks up
// to the root to find out which of the view's two versions is drawn. Here the drawn ones are
// noted, once after each drawing.
const { createElement } = require('react');

/** React's developer tools would be told through this, too. */
const hook = globalThis.__REACT_DEVTOOLS_GLOBAL_HOOK__;
hook.drawn ??= new Set();
const { drawn } = hook;
Object.assign(hook, {
  isDisabled: false,
  supportsFiber: true,
  inject: () => 1,
  onCommitFiberRoot: () => drawn.clear(),
});

function noteDrawn(fiber) {
  let top = fiber;
  while (top.return) top = top.return;
  const current = top.stateNode?.current;
  if (!current || drawn.has(current)) return;
  const waiting = [current];
  for (let next = waiting.pop(); next; next = waiting.pop()) {
    drawn.add(next);
    if (next.sibling) waiting.push(next.sibling);
    if (next.child) waiting.push(next.child);
  }
}

function versionDrawn(fiber) {
  if (drawn.has(fiber)) return fiber;
  return drawn.has(fiber.alternate) ? fiber.alternate : undefined;
}

function searchQuickly(views) {
  const { _currentFiber: walkUp } = views;
  views._currentFiber = function () {
    const known = versionDrawn(this._fiber);
    if (known) return known;
    noteDrawn(this._fiber);
    return versionDrawn(this._fiber) ?? walkUp.call(this);
  };
}

/**
 * A failed check prints the view that it was about, and with it the whole app: half a minute each time, also
 * while a test waits for a view to go. Its name is enough.
 */
function printBriefly(views) {
  views.toJSON = function () {
    const { type, props } = this;
    return `<${type.displayName ?? type.name ?? type} testID="${props.testID ?? ''}">`;
  };
}

/** The test renderer, searched quickly. */
exports.quickRenderer = renderer => {
  let drawing;
  renderer.act(() => {
    drawing = renderer.create(createElement('View'));
  });
  searchQuickly(Object.getPrototypeOf(drawing.root));
  printBriefly(Object.getPrototypeOf(drawing.root));
  renderer.act(() => drawing.unmount());
  return renderer;
};
