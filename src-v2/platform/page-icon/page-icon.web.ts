/** On a wide window the app is a frame, and the tab belongs to the page around it. */
const page = window.frameElement?.ownerDocument ?? document;
const link = Object.assign(page.createElement('link'), { rel: 'icon' });

/** Browsers take the last icon that a page names. */
export function showPageIcon(address: string | undefined) {
  if (!address) return link.remove();
  link.href = address;
  page.head.append(link);
}
