/*
 * Joins the finished journey, the ticket sheet and the submission of feedback to the
 * presentational screen. A recap of the journey is spread into that screen's props, and a rating
 * travels back through the submit handler, which goes home once it is accepted. The tickets are
 * looked up in the store, separately from the loaded journey.
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import { lazyPart } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { formOfStars } from '../../feedback/feedback-form';
import { submitJourneyFeedback } from '../../feedback/submit-feedback';
import { selectJourneyLegs } from '../../journey/journey-selectors';
import { usePublicTransportUtils } from '../../network/use-public-transport-utils';
import { recapOf } from '../journey-recap';
import { PayDriver } from '../PayDriver';
import { useFinishedJourney } from '../use-finished-journey';
import { JourneyCompleteUI } from './JourneyCompleteUI';

const TicketSheet = lazyPart(async () => (await import('../../ticket-screens/TicketSheet')).TicketSheet);

/**
 * Not every kind of leg has tickets in its contents, so the key is tested before it is read. An
 * empty list counts as no ticket.
 */
const isTicketed = ({ legExtraInfo: { contents } }: LegInfo) =>
  'tickets' in contents && !!contents.tickets?.length;

/**
 * The end of a journey with a card to share. It can be rated even where the journey itself can't be loaded.
 */
export function JourneyCompleteFlow({ journeyId }: { journeyId: string }) {
  const { journey, goHome, leaveUnrated } = useFinishedJourney(journeyId);
  const { getRouteByCode } = usePublicTransportUtils();
  // Decides both the header's ticket icon and whether the sheet is mounted, so the icon doesn't
  // appear without a sheet to present.
  const hasTicket = useAppSelector(state => selectJourneyLegs(state, journeyId).some(isTicketed));
  // An empty journey stands in while there is no data, so the recap and the feedback form can
  // still be built.
  const finished = journey.data ?? { legs: [] };

  const onSubmitFeedback = async (rating: number, additionalFeedBack: string) => {
    logEvent('VR_JOURNEY_COMPLETE_FEEDBACK_SUBMIT', { journeyId, rating });
    const form = formOfStars(rating, additionalFeedBack, finished.legs);
    try {
      // A falsy result ends quietly: the rider stays on the screen, and neither success nor
      // failure is logged.
      if (!(await submitJourneyFeedback(journeyId, form, { endsAll: true }))) return;
      logEvent('VR_JOURNEY_COMPLETE_FEEDBACK_API_SUCCESS', { journeyId });
      // Reached only after an accepted submission. An error is logged and not thrown on, which
      // leaves the rider on the screen with the form.
      goHome();
    } catch (error) {
      logEvent('VR_JOURNEY_COMPLETE_FEEDBACK_API_FAIL', { journeyId });
      logger.error('Feedback submission error:', error);
    }
  };

  return (
    <>
      <JourneyCompleteUI
        {...recapOf(finished, getRouteByCode)}
        notice={<PayDriver legs={finished.legs} />}
        initialRating={0}
        showTicketIcon={hasTicket}
        onShowTicket={() => refsContext.ticketUIRef.current?.present(journeyId)}
        onGoBack={leaveUnrated}
        onSubmitFeedback={onSubmitFeedback}
      />
      {hasTicket && <TicketSheet journeyId={journeyId} />}
    </>
  );
}
