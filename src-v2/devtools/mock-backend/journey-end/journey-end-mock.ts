/*
 * Takes and returns the rider's feedback on a journey, leg by leg and as a whole. Forms are stored
 * under the journey's id, and `keepFeedback` merges each new one into what is there. When the
 * journey includes the current ride, its feedback also closes that ride's own wait for a rating.
 */
import { decodeJourneyFeedBackForm, type JourneyFeedBackForm } from '@/api/entities/transit/journey-feedback';
import type { MockFeature } from '../mock-feature';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { mockSwitch } from '../panel-controls';
import { phaseStatuses } from '../phase-statuses';
import { scenarioEngine } from '../scenario-engine';
import { storedRecord } from '../stored-record';
import { legIdOf, legOfSearch, storedJourneys } from '../transit/journeys/stored-journeys';
import { notFound } from '../transit/routes/world-route';
import { journeyEndStories } from './journey-end-stories';

const forms = storedRecord<Partial<Record<string, JourneyFeedBackForm>>>('journey_feedback', {});
const refuseJourneyRating = mockSwitch('refuseJourneyRating', 'The next rating of a journey fails');

/** What a form leaves out stays as it was, so that the thumbs for one leg don't erase the journey's stars. */
function keepFeedback({ params, body, state }: MockRequest) {
  // An unknown journey or an unreadable form is turned away before `take` is reached, so neither
  // uses up the switched-on failure.
  const journey = storedJourneys.get(params.journeyId);
  const form = decodeJourneyFeedBackForm.read(body);
  if (!journey) return notFound('journey');
  if (!form || refuseJourneyRating.take())
    return refused(400, 'INVALID_REQUEST', 'The feedback was not taken');
  const before = forms.get()[journey.id];
  // Keeps stored legs that the new form doesn't mention. With legs 0 and 1 stored and a form for
  // leg 1, leg 0 stays and the new leg 1 is added after it, so no leg is held twice.
  const otherLegs = (before?.rateTravelMode ?? []).filter(old =>
    form.rateTravelMode.every(leg => leg.legOrder !== old.legOrder),
  );
  forms.update({
    [journey.id]: {
      additionalFeedBack: form.additionalFeedBack ?? before?.additionalFeedBack,
      rateTravelMode: [...otherLegs, ...form.rateTravelMode],
      rating: form.rating ?? before?.rating,
    },
  });
  // A street leg's ride has the leg's id as its search id, which is how the current ride is
  // matched to this journey.
  const isItsRide = journey.legs.some(
    (_, order) => legIdOf(journey.id, order) === legOfSearch(state.searchId),
  );
  // Only a ride still waiting for feedback moves on; one in an earlier phase keeps its state.
  if (isItsRide && phaseStatuses[state.currentPhase].flow === 'FEEDBACK_PENDING')
    scenarioEngine.setState('DONE');
  return { result: 'Success' };
}

/**
 * Reading gives an empty list of legs when nothing is stored, without checking that the journey
 * exists.
 */
export const journeyEndMock: MockFeature = {
  routes: [
    createRoute('POST', '/multimodal/:journeyId/journeyFeedback', keepFeedback),
    createRoute(
      'GET',
      '/multimodal/:journeyId/feedback',
      ({ params }) => forms.get()[params.journeyId ?? ''] ?? { rateTravelMode: [] },
    ),
  ],
  panel: { subject: 'Transit', sections: { 'A journey’s end': [refuseJourneyRating] } },
  stories: journeyEndStories,
};
