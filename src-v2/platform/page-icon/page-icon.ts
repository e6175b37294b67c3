/** Changes the icon of the browser's tab; without an address, back to the page's own. A phone has no page. */
export const showPageIcon: ((address: string | undefined) => void) | undefined = undefined;
