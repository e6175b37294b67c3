import { useEffect } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { useTheme } from '@/design/theme/theme';
import {
  dismissNearbyBusesTutorial,
  type Spotlight,
  selectNearbyBusesTutorialSpotlight,
} from '../drusk/drusk-home-slice';
import { spotlightHoleFor, spotlightPath, tooltipPlacementFor } from './spotlight';

/** The target begins with the free room above its card, of which half stays dark. */
const HOLE = { sideInset: 12, topPadding: -12, bottomPadding: 8 };
const cornerRadius = 20;
const tooltipSide = 20;
const arrowSize = 14;
const ARROW_MARGIN = 24;
const EDGE = 12;
const GAP = 14;
const TOOLTIP_HEIGHT = 150;

interface Edges {
  top: number;
  bottom: number;
}

/** Where the hole, the tooltip and its arrow go, so that none of them leaves the room between the edges. */
export function tutorialLayout({ target, bounds }: Spotlight, { top, bottom }: Edges) {
  const whole = spotlightHoleFor(target, bounds, HOLE);
  const room = Math.max(bounds.height - bottom - EDGE - whole.y, 0);
  const hole = { ...whole, height: Math.min(whole.height, room) };
  const tooltipWidth = bounds.width - 2 * tooltipSide;
  const underMiddle = hole.x + hole.width / 2 - tooltipSide - arrowSize / 2;
  return {
    bounds,
    hole,
    arrowLeft: Math.max(Math.min(underMiddle, tooltipWidth - ARROW_MARGIN - arrowSize), ARROW_MARGIN),
    path: spotlightPath(bounds, hole, cornerRadius),
    placement: tooltipPlacementFor({
      hole,
      screenHeight: bounds.height,
      tooltipHeight: TOOLTIP_HEIGHT,
      gap: GAP,
      topEdge: top + EDGE,
      bottomEdge: bottom + EDGE,
    }),
  };
}

/** The tutorial that points at the buses of the nearest stop. It has a layout while it shows. */
export function useNearbyBusesTutorial({ bottomInset }: { bottomInset: number }) {
  const theme = useTheme();
  const { top } = useSafeAreaInsets();
  const spotlight = useAppSelector(selectNearbyBusesTutorialSpotlight);
  const isInFront = useIsInFront();
  // The tutorial would lie over the screen that the app leads the rider to, such as the end of their ride.
  useEffect(() => {
    if (!isInFront) dispatch(dismissNearbyBusesTutorial());
  }, [isInFront]);
  return {
    layout: spotlight && tutorialLayout(spotlight, { top, bottom: bottomInset }),
    tooltipSide,
    arrowSize,
    titleColor: theme.text,
    bodyColor: theme.muted,
    actionColor: theme.info,
    onDismiss: () => void dispatch(dismissNearbyBusesTutorial()),
  };
}
