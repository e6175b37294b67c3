/*
 * Reports presses on ads and views of them to analytics, with a new event id each time. A press
 * goes through followAd, which logs the click first and then opens the address, so a click counts
 * even without an address.
 */
import { logEvent } from '@/app/analytics/log-event';
import { deviceInfo } from '@/platform/device/device-info';
import { newId } from '@/platform/ids/new-id';
import { openOutside } from '@/platform/links/incoming-links';
import type { AdItem } from './ad-config-slice';

interface AdEventProperties {
  event_id: string;
  campaign_id: string;
  campaign_item_id: string;
  view_unit_id: string;
  source: string | null;
  platform: 'android';
  app_version: string;
}

type AdOf = Pick<AdEventProperties, 'campaign_id' | 'campaign_item_id' | 'view_unit_id' | 'source'>;

export function logAdEvent(name: 'AD_CLICK' | 'AD_IMPRESSION', ad: AdOf) {
  const properties: AdEventProperties = {
    ...ad,
    event_id: newId(),
    platform: 'android',
    app_version: deviceInfo.appVersion,
  };
  logEvent(name, { ...properties });
}

/** What every press on an ad does. If nothing on the phone can open the address, the rider isn't told. */
export function followAd(
  item: AdItem | null,
  view_unit_id: string,
  address: string | undefined,
  usualSource: string | null = null,
) {
  // The defaults fill in only for undefined. With no item, both ids are '' and the source is
  // usualSource; an item's own source wins.
  const { campaign_id = '', campaign_item_id = '', source = usualSource } = item ?? {};
  logAdEvent('AD_CLICK', { campaign_id, campaign_item_id, view_unit_id, source });
  if (address) openOutside(address).catch(() => {});
}
