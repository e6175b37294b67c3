/*
 * Keeps the check-in as a small state machine: from idle to confirming to checkingIn, then back to
 * idle or on to an error, which a retry or a cancel leaves. A successful call counts the ride in
 * storage, logs it and hands the new journey to the caller.
 */
import { useState } from 'react';
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { logEvent } from '@/app/analytics/log-event';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { getNumberItem, setNumberItem } from '@/app/storage/storage';
import { boardVehicle } from '../../bus-boarding/board-vehicle';
import { extractRescheduleErrorMessage } from '../../single-tickets/reschedule/use-frfs-reschedule';

export type CheckInState =
  { type: 'idle' } | { type: 'confirming' } | { type: 'checkingIn' } | { type: 'error'; message: string };

interface CheckIn {
  journeyId: string;
  legOrder: number;
  leg?: LegInfo;
  /** Painted on the booked shuttle. */
  vehicleNumber: string;
  onCheckedIn(journey: JourneyInfoResp): void;
}

const IDLE: CheckInState = { type: 'idle' };
const SHUTTLE = { serviceTierType: 'SHUTTLE' } as const;

function countRide() {
  logEvent('RP_SHUTTLE_CHECK_IN_DONE', SHUTTLE);
  // Without a stored count this is ride 1, the only number that also logs the first-ride event
  // below.
  const rideCount = (getNumberItem('SHUTTLE_RIDE_COUNT') ?? 0) + 1;
  setNumberItem('SHUTTLE_RIDE_COUNT', rideCount);
  const ride = { ...SHUTTLE, trigger: 'CHECK_IN' };
  logEvent('RP_SHUTTLE_RIDE_COMPLETED', { rideCount, ...ride });
  if (rideCount === 1) logEvent('RP_SHUTTLE_FIRST_RIDE_COMPLETED', ride);
}

/** Tells the backend that the rider has boarded, once they have confirmed it. */
export function useShuttleCheckInConfirm(checkIn: CheckIn) {
  const [state, setState] = useState<CheckInState>(IDLE);
  // The state alone can't stop a double press: two presses before the next render would both still
  // find 'confirming'.
  const { run } = useOneAtATime();

  async function send() {
    const { journeyId, legOrder, leg, vehicleNumber, onCheckedIn } = checkIn;
    // Without a leg no call is made, and the empty message lets the sheet show its general text.
    if (!leg) return setState({ type: 'error', message: '' });
    setState({ type: 'checkingIn' });
    try {
      const journey = await boardVehicle({ journeyId, legOrder, body: { vehicleNumber } });
      countRide();
      setState(IDLE);
      onCheckedIn(journey);
    } catch (error) {
      setState({ type: 'error', message: extractRescheduleErrorMessage(error) ?? '' });
    }
  }

  // Wraps an action so that it works from one state only. A retry while the question is still
  // being asked, for example, does nothing.
  const inState = (type: CheckInState['type'], act: () => void) => () => {
    if (state.type === type) act();
  };
  return {
    state,
    open: inState('idle', () => setState({ type: 'confirming' })),
    confirm: inState('confirming', () => run(send)),
    retry: inState('error', () => run(send)),
    /** Does nothing while the call runs, since nobody could tell the rider how it ended. */
    cancel: () => setState(now => (now.type === 'checkingIn' ? now : IDLE)),
  };
}
