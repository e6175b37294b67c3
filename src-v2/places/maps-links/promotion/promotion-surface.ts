import { getBoolItem, getNumberItem, setBoolItem, setNumberItem } from '@/app/storage/storage';

export type PromotionSurface = 'none' | 'tip' | 'drawer';

/** Counted from 1. Each is half as much again as the one before, so the drawer shows ever more rarely. */
const DRAWER_SESSIONS = [1, 2, 3, 5, 8, 12, 18, 27, 41, 62, 93, 140, 210, 315, 473];

let sessionIndex: number | undefined;
let hasDrawerPlayed = false;

/** The number of this run of the app among those that opened the search. */
function getPromotionSessionIndex() {
  if (sessionIndex === undefined) {
    sessionIndex = getNumberItem('MAPS_LINK_PROMO_SESSION_COUNT') ?? 0;
    setNumberItem('MAPS_LINK_PROMO_SESSION_COUNT', sessionIndex + 1);
  }
  return sessionIndex;
}

const isDrawerSession = (index: number) => DRAWER_SESSIONS.includes(Math.floor(index) + 1);

/**
 * How the search teaches that links can be pasted. Who has used a link or closed
 * the drawer gets the quiet tip.
 */
export function resolvePromotionSurface(isOn: boolean): PromotionSurface {
  if (!isOn) return 'none';
  const index = getPromotionSessionIndex();
  const isKnown =
    hasDrawerPlayed || getBoolItem('MAPS_LINK_USED') || getBoolItem('MAPS_LINK_PROMO_DRAWER_DISMISSED');
  return !isKnown && isDrawerSession(index) ? 'drawer' : 'tip';
}

export const dismissPromotionDrawer = () => setBoolItem('MAPS_LINK_PROMO_DRAWER_DISMISSED', true);

export const markMapsLinkUsed = () => setBoolItem('MAPS_LINK_USED', true);

export function markPromotionDrawerPlayed() {
  hasDrawerPlayed = true;
}
