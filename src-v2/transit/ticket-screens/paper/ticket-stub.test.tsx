/*
 * Checks when a live ticket offers the way to its journey beside the button for the bus, by
 * drawing the stub for three sequences of legs.
 */
import { cleanupAsync } from '@testing-library/react-native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { legBy } from '@/devtools/journey-simulation/sample-legs';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { TicketStub } from './TicketStub';

afterEach(cleanupAsync);

test.each<[what: string, modes: LegInfo['travelMode'][], canFollow: boolean]>([
  ['one bus', ['Walk', 'Bus', 'Walk'], false],
  ['a bus behind an auto, which is booked from the journey', ['Taxi', 'Bus', 'Walk'], true],
  ['two buses', ['Bus', 'Walk', 'Bus'], true],
])('the way to the journey on the ticket for %s', async (_, modes, canFollow) => {
  await signedInRider();
  dispatch(sessionActions.setAppName('ulvo'));
  const ticket = {
    journeyId: 'j',
    journeyLegs: modes.map((mode, order) => legBy(mode, order, {})),
    renderType: 'normal',
    // Present in each case, so that the number of rides alone decides about the journey button.
    onTrackBus() {},
    ticketFare: 46,
    paymentDetailsData: {},
  } as never;
  renderInApp(<TicketStub ticket={ticket} isLive />);
  // The bus button is awaited first. Once it is there the stub has been drawn, so a journey button
  // that isn't seen is really absent.
  expect(await rider.sees('ticket-track-bus', 5000)).toBe(true);
  expect(await rider.sees('ticket-follow-journey')).toBe(canFollow);
});
