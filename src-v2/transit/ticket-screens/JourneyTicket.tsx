import { usePolling } from '@/app/async/use-polling';
import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import type { JourneyTicketProps } from '@/ride/trip/screen/TicketPill';
import { reloadJourney } from '../journey/changes/leg-changes';
import { selectJourneyWithId } from '../journey/journey-selectors';
import { journeyActions } from '../journey/journey-slice';
import { TicketUI } from './TicketUI';
import { useTicketUIProps } from './use-ticket-ui-props';

const TRY_EVERY_MS = 10_000;

/**
 * The ticket of a journey on a screen that doesn't follow the journey: after a restart it has to be fetched.
 */
export function JourneyTicket({ journeyId, children }: JourneyTicketProps) {
  const props = useTicketUIProps(journeyId, 'bottomSheetModal');
  const isMissing = useAppSelector(state => !selectJourneyWithId(state, journeyId)?.journeyId);
  usePolling({
    callApiFn: reloadJourney,
    params: journeyId,
    pollingInterval: TRY_EVERY_MS,
    postApiCall: payload => void dispatch(journeyActions.setJourneyResp({ id: journeyId, payload })),
    enable: isMissing,
  });
  // Its follower has a sheet, which stays open when this screen goes.
  const isFollowed = useAppSelector(state => selectLiveJourneyId(state) === journeyId);
  if (!props) return null;
  return (
    <>
      {children}
      {!isFollowed && <TicketUI {...props} />}
    </>
  );
}
