import { getStringItem, setStringItem } from '../storage/storage';

export const getAdConfigUrl = () => getStringItem('AD_CONFIG_URL') ?? '';

export function setAdConfigUrl(url: string) {
  if (url.trim()) setStringItem('AD_CONFIG_URL', url.trim());
}

/**
 * The ad server reports impressions beside its configuration: ".../config?x=1" gives ".../impressions?x=1".
 */
export function getAdImpressionUrl(): string {
  const [, base, query = ''] = /^(.*)\/config\/?(\?[^#]*)?$/.exec(getAdConfigUrl().trim()) ?? [];
  return base === undefined ? '' : `${base}/impressions${query}`;
}
