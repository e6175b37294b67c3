/** Browsers and screen readers go by the page's own marks, and turn it at once. */
export function setPageLanguage(code: string, isRightToLeft: boolean) {
  document.documentElement.lang = code;
  document.documentElement.dir = isRightToLeft ? 'rtl' : 'ltr';
}
