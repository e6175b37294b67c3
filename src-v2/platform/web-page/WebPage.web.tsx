import { useImperativeHandle, useState } from 'react';
import { isHttpUrl, type WebPageProps } from './web-page-props';

const powers = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox';
/**
 * A page keeps the rights of its own site, unless that site is the app's: it could
 * reach what the rider has stored.
 */
const powersOf = (url: string) =>
  new URL(url).origin === window.location.origin ? powers : `${powers} allow-same-origin`;

/** A page of the web inside the app. It can't read the app around it, nor lead the rider away from it. */
export function WebPage({ url, title = url, ref, onLoad }: WebPageProps) {
  const [loads, setLoads] = useState(0);
  useImperativeHandle(ref, () => ({ reload: () => setLoads(count => count + 1) }), []);
  if (!isHttpUrl(url)) return null;
  return (
    <iframe
      key={loads}
      title={title}
      src={url}
      onLoad={onLoad}
      sandbox={powersOf(url)}
      style={{ flex: 1, width: '100%', border: 'none' }}
    />
  );
}
