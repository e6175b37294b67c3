/*
 * Builds a modal alert from plain DOM elements at the end of the page body. A press on a button or
 * a permitted dismissal closes it, and the close event then removes it from the page, so each
 * alert cleans up after itself.
 */
import type { AlertButton, SystemAlert } from './system-alert';

const dialogStyle =
  'box-sizing:border-box;width:min(320px,calc(100% - 48px));border:none;border-radius:20px;padding:24px 24px 12px;' +
  'font:400 15px/1.45 system-ui,sans-serif;color:#14171f;box-shadow:0 12px 40px rgba(20,23,31,.3)';
const buttonStyle =
  'border:none;background:none;min-height:44px;padding:0 12px;font:600 15px system-ui,sans-serif;cursor:pointer';

function add(parent: HTMLElement, tag: string, style: string, text = '') {
  const element = document.createElement(tag);
  element.style.cssText = style;
  // Set as text, so markup in a title or message shows as plain characters.
  element.textContent = text;
  parent.append(element);
  return element;
}

/** Browsers have no dialog with buttons of one's own, so the page draws it. */
export function showSystemAlert({ title, message, buttons, canDismiss = true }: SystemAlert) {
  const dialog = add(document.body, 'dialog', dialogStyle) as HTMLDialogElement;
  dialog.setAttribute('aria-label', title);
  add(dialog, 'div', 'font-size:18px;font-weight:700;margin-bottom:8px', title);
  add(dialog, 'div', 'white-space:pre-line', message);
  const row = add(dialog, 'div', 'display:flex;flex-wrap:wrap;justify-content:flex-end;margin:16px -12px 0');
  const addButton = ({ text, onPress, isCancel }: AlertButton) => {
    const color = isCancel ? ';color:#454c55' : ';color:#0f5fd7';
    add(row, 'button', buttonStyle + color, text).addEventListener('click', () => {
      // Closing comes first, so a handler that throws can't leave the dialog open.
      dialog.close();
      onPress?.();
    });
  };
  buttons.forEach(addButton);
  // Escape fires `cancel` before closing. A dismissal runs no button's `onPress`, not even that of
  // the cancel button.
  dialog.addEventListener('cancel', event => canDismiss || event.preventDefault());
  dialog.addEventListener('close', () => dialog.remove());
  dialog.showModal();
}
