/** Browsers hide the "date" header of other servers than the page's own. */
export const timeSourceAddress = () => `${location.origin}/`;
