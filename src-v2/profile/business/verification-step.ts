type BusinessProfileStage =
  | 'BUSINESS_PROFILE_OVERVIEW'
  | 'EMAIL_ENTRY'
  | 'EMAIL_VERIFICATION'
  | 'VERIFICATION_SUCCESS'
  | 'VERIFICATION_FAILED'
  | 'VERIFICATION_TIMEOUT';

export interface Verification {
  stage: BusinessProfileStage;
  /**
   * When the mail that is waited for was asked for. It is kept on the device, so the wait outlives a restart.
   */
  startTime?: number;
  /** Set once the rider has left the screen, and where to. */
  exit?: 'back' | 'home';
}

export type VerificationEvent =
  | { type: 'mailSent'; now: number }
  | { type: 'timePassed'; now: number; limitMs: number }
  | { type: 'back'; isVerified: boolean }
  | { type: 'verified' | 'refused' | 'edit' | 'startOver' | 'deleted' };

/** A verified profile ends a wait, also one that ran out while the app was closed. */
export function firstStep(isVerified: boolean, startTime: number | undefined): Verification {
  if (isVerified) return { stage: 'BUSINESS_PROFILE_OVERVIEW' };
  return { stage: startTime === undefined ? 'EMAIL_ENTRY' : 'EMAIL_VERIFICATION', startTime };
}

function stepBack(state: Verification, isVerified: boolean): Verification {
  switch (state.stage) {
    case 'EMAIL_ENTRY':
      if (state.startTime !== undefined) return { ...state, stage: 'EMAIL_VERIFICATION' };
      return isVerified ? { stage: 'BUSINESS_PROFILE_OVERVIEW' } : { ...state, exit: 'back' };
    case 'VERIFICATION_SUCCESS':
      return { ...state, exit: 'home' };
    case 'VERIFICATION_FAILED':
      return { stage: 'EMAIL_ENTRY' };
    case 'VERIFICATION_TIMEOUT':
      return { stage: state.stage, exit: 'back' };
    default:
      return { ...state, exit: 'back' };
  }
}

export function step(state: Verification, event: VerificationEvent): Verification {
  const isWaiting = state.stage === 'EMAIL_VERIFICATION';
  switch (event.type) {
    case 'mailSent':
      return { stage: 'EMAIL_VERIFICATION', startTime: event.now };
    case 'timePassed': {
      const isOver = isWaiting && event.now - (state.startTime ?? event.now) >= event.limitMs;
      return isOver ? { ...state, stage: 'VERIFICATION_TIMEOUT' } : state;
    }
    case 'verified':
      return isWaiting ? { stage: 'VERIFICATION_SUCCESS' } : state;
    case 'refused':
      return isWaiting ? { stage: 'VERIFICATION_FAILED' } : state;
    case 'edit':
      return { ...state, stage: 'EMAIL_ENTRY' };
    case 'startOver':
      return { stage: 'EMAIL_ENTRY' };
    case 'deleted':
      return { stage: state.stage, exit: 'back' };
    case 'back':
      return stepBack(state, event.isVerified);
  }
}

export const FIRST_POLL_MS = 5000;

/** Every five seconds for three minutes. From then on the pause grows by fifteen seconds each minute. */
export function pollDelayMs(elapsedSeconds: number) {
  if (elapsedSeconds < 5) return (5 - elapsedSeconds) * 1000;
  return (5 + 15 * Math.max(0, Math.floor((elapsedSeconds - 120) / 60))) * 1000;
}
