import { useSyncExternalStore } from 'react';
import { useIsCodeShown } from '@/app/routes/hold-front';
import type { JourneyHandlerContext } from '../../live/engine/handlers/handler-context';
import { lostTicketOf } from '../../live/engine/handlers/screen-handlers';
import { matchingRules } from '../../live/engine/rules/match-rule';
import { AutoAndCabStatusModal } from './AutoAndCabStatusModal';
import { PopupDismissalTracker } from './popup-dismissal-tracker';
import { type JourneyPopup, journeyPopupRules } from './popup-rules';
import { StartJourneyStatusModal } from './StartJourneyStatusModal';
import { TransitStatusModal } from './TransitStatusModal';
import { UserWillMissBusStatusModal } from './UserWillMissBusStatusModal';
import { WillMissModal } from './WillMissModal';

function modalOf({ id, type, props }: JourneyPopup) {
  switch (type) {
    case 'StartJourney':
      return <StartJourneyStatusModal key={id} {...props} />;
    case 'BusStatus':
    case 'MetroStatus':
    case 'SuburbanStatus':
      return <TransitStatusModal key={id} {...props} />;
    case 'AutoAndCabStatus':
      return <AutoAndCabStatusModal key={id} {...props} />;
    case 'UserWillMissBus':
      return <UserWillMissBusStatusModal key={id} {...props} />;
    default:
      return <WillMissModal key={id} {...props} />;
  }
}

/** Over a ticket that is held out comes only the stop to get off at. */
const mayCoverCode = ({ props }: JourneyPopup) =>
  'status' in props && (props.status === 'getDownInNextStop' || props.status === 'arrivedDestination');

/** Nobody is called to a vehicle for which their ticket isn’t good any more. */
const callsToBoard = ({ props }: JourneyPopup) => 'isWaiting' in props && props.isWaiting;

/**
 * Shows the most pressing pop-up that the rider hasn't dismissed, and takes it
 * away when its moment has passed.
 */
export function LiveJourneyPopupManager({ context }: { context: JourneyHandlerContext }) {
  const isCodeShown = useIsCodeShown();
  const popups = matchingRules(journeyPopupRules, context)
    .map(rule => rule.handler(context.currentLeg, context))
    .filter(popup => !isCodeShown || mayCoverCode(popup))
    .filter(popup => !callsToBoard(popup) || !lostTicketOf(context));
  const shownId = useSyncExternalStore(
    PopupDismissalTracker.subscribe,
    () => popups.find(({ id }) => !PopupDismissalTracker.isDismissed(id))?.id,
  );
  const popupInfo = popups.find(({ id }) => id === shownId);
  return popupInfo ? modalOf(popupInfo) : null;
}
