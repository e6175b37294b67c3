import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useWindowDimensions, type View } from 'react-native';
import { selectUserId } from '@/app/rider/user-selectors';
import { selectSessionId } from '@/app/session/session-selectors';
import { useIsVisible } from '@/app/session/use-is-visible';
import { store } from '@/app/store/store';
import type { AdItem } from '../ad-config-slice';
import { logAdEvent } from '../ad-events';
import { adConfigApi } from '../server/ad-server';
import { adImpressionTracker } from './ad-impression-tracker';

const AFTER_MOUNT_MS = 300;
const AFTER_LAYOUT_MS = 100;
const BETWEEN_CHECKS_MS = 1000;

interface AdImpressionOptions {
  /** The share of the ad's height that has to be on screen. */
  threshold?: number;
  item: AdItem | null;
  viewUnitId: string;
}

/** Counts an ad of the server as seen. Whether the report arrives is not looked at. */
function logImpression({ campaign_id, campaign_item_id, source }: AdItem, viewUnitId: string) {
  if (!campaign_id || !campaign_item_id) return;
  const state = store.getState();
  const userId = selectUserId(state);
  const session = selectSessionId(state) ?? undefined;
  if (!adImpressionTracker.shouldLogImpression(viewUnitId, campaign_item_id, session, userId)) return;
  const properties = { campaign_id, campaign_item_id, view_unit_id: viewUnitId, source: source || null };
  logAdEvent('AD_IMPRESSION', properties);
  if (!userId) return;
  const report = { user_id: userId, campaign_item_id };
  void store.dispatch(adConfigApi.endpoints.reportAdImpression.initiate(report, { track: false }));
}

/** Counts an ad once it is on screen. The view around the ad takes what this returns. */
export function useAdImpression({ threshold = 0.5, item, viewUnitId }: AdImpressionOptions) {
  const ref = useRef<View>(null);
  const countedItem = useRef<string>(undefined);
  const { height: windowHeight } = useWindowDimensions();
  const itemId = item?.campaign_item_id;
  const [layouts, setLayouts] = useState(0);

  const check = useEffectEvent(() => {
    if (!item || !itemId || countedItem.current === itemId) return;
    ref.current?.measureInWindow((_left, top, _width, height) => {
      if (countedItem.current === itemId || !height) return;
      const visible = Math.max(0, Math.min(top + height, windowHeight) - Math.max(top, 0));
      if (visible / height < threshold) return;
      countedItem.current = itemId;
      logImpression(item, viewUnitId);
    });
  });

  const isVisible = useIsVisible();
  const isCountable = !!(item?.campaign_id && itemId);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another ad in the same place is looked for anew
  useEffect(() => {
    if (!isCountable) return;
    const timer = setTimeout(check, AFTER_MOUNT_MS);
    return () => clearTimeout(timer);
  }, [isCountable, item?.campaign_id, itemId]);

  // Scrolling, or a sheet that is pulled up, can bring the ad on screen at any time.
  useEffect(() => {
    if (!isCountable || !isVisible) return;
    const timer = setInterval(() => {
      if (countedItem.current === itemId) clearInterval(timer);
      else check();
    }, BETWEEN_CHECKS_MS);
    return () => clearInterval(timer);
  }, [isCountable, isVisible, itemId]);

  useEffect(() => {
    if (layouts === 0) return;
    const timer = setTimeout(check, AFTER_LAYOUT_MS);
    return () => clearTimeout(timer);
  }, [layouts]);

  return { ref, onLayout: () => setLayouts(count => count + 1) };
}
