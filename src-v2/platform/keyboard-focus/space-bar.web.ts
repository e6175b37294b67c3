const PRESSED = '[role=switch], [role=checkbox], [role=radio], [role=tab], [role=combobox]';

/** Lets the space bar press what the rider switches or chooses. The kit only does that for buttons. */
export const letSpaceBarPress = () =>
  document.addEventListener('keydown', event => {
    const { target, key } = event;
    if (key !== ' ' || !(target instanceof HTMLElement) || !target.matches(PRESSED)) return;
    event.preventDefault();
    target.click();
  });
