/*
 * Decides once per mount how the search hints at pasting links, and runs the drawer's timers when
 * the drawer is chosen. The stored and session-wide facts behind the choice live in
 * promotion-surface; this hook adds what changes while the search is open.
 */
import { useEffect, useState } from 'react';
import { selectScreenReaderEnabled } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { containsLink } from '../link-parts';
import {
  dismissPromotionDrawer,
  markPromotionDrawerPlayed,
  resolvePromotionSurface,
} from './promotion-surface';

const OPENS_AT_MS = 800;
const CLOSES_AT_MS = 7800;

/** What the search shows to teach that a maps link can be pasted. */
export function useMapsLinkPromotion(searchText: string) {
  const { enabled, promotionEnabled } = useAppSelector(selectAppConfig).flowConfig.mapsLinkConfig;
  const isScreenReaderOn = useAppSelector(selectScreenReaderEnabled);
  // The initializer keeps the choice fixed while mounted, so marking the drawer as played doesn't
  // turn it into the tip halfway through.
  const [surface] = useState(() => resolvePromotionSurface(enabled && promotionEnabled));
  const [isOpen, setIsOpen] = useState(false);
  const [isDismissed, setIsDismissed] = useState(false);

  useEffect(() => {
    if (surface !== 'drawer') return undefined;
    const opening = setTimeout(() => {
      // Marked on opening, not on mounting: a search left within 800 ms doesn't use up the
      // drawer's turn.
      markPromotionDrawerPlayed();
      setIsOpen(true);
    }, OPENS_AT_MS);
    // A screen reader may not have reached it by then.
    const closing = isScreenReaderOn ? undefined : setTimeout(() => setIsOpen(false), CLOSES_AT_MS);
    return () => {
      clearTimeout(opening);
      clearTimeout(closing);
    };
  }, [surface, isScreenReaderOn]);

  const hasLink = containsLink(searchText);
  return {
    surface,
    isDrawerOpen: isOpen && !isDismissed,
    showTip: surface === 'tip' && !hasLink,
    suggestOnNotFound: surface !== 'none' && !hasLink,
    dismissDrawer() {
      dismissPromotionDrawer();
      setIsDismissed(true);
    },
  };
}

export type MapsLinkPromotion = ReturnType<typeof useMapsLinkPromotion>;
