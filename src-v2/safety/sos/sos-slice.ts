import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { fieldsOf, isObject } from '@/api/codec/decoder';
import type { PersonDefaultEmergencyNumberAPIEntity } from '@/api/entities/rider/safety';
import {
  fieldsWith,
  initialValues,
  pick,
  untilLogout,
  untilSosEnds,
  type ValuesOf,
} from '@/app/session/field-lives';
import type { LocationSharingContext } from '@/app/session/session-state';
import { fieldSetters } from '@/app/store/field-setters';
import { readSavedState } from '@/app/store/saved-state';
import { type AppState, addSlice, dispatch } from '@/app/store/store';
import type { Passenger } from '@/booking/who-rides';

const stages = ['DeActivated', 'Activating', 'Activated', 'CallingPolice'] as const;
type SosStage = (typeof stages)[number];

/** Who passes an SOS on to the emergency service: nobody, the app's own request, or the safety team. */
export type SafetyFlow = 'DEFAULT' | 'POLICE' | 'DASHBOARD';
export type SosFlow = 'SafetyFlow' | 'Police' | 'CustomerCare';

/** The ride that an SOS is about; nothing of it outside a ride. */
export interface SosRide {
  bookingId?: string;
  rideId?: string;
  isRideEnded: boolean;
  /** Who sits in it, or meets its driver. Of somebody else, where this phone is says nothing. */
  passenger: Passenger;
  /** The rider asks for help on its screen. Without that, help is for themselves. */
  isOnScreen?: boolean;
}

/** An SOS that the backend has not confirmed yet. */
export interface UnsentSos {
  triggerApiList: ('POLICE' | 'KAPTURE')[];
  /** The running sharing that becomes the SOS. */
  sharingId?: string;
  /** It has left the phone, so the backend may have it although no answer came. */
  wasSent?: boolean;
  /** The backend refuses the rider's token, so a further try will hardly get through. */
  hasSessionEnded?: boolean;
  /** When the app was last at work on it, by the phone's clock. */
  triedAt?: number;
  /**
   * The app was closed for hours since, and the rider may be safe by now: it isn't
   * sent before they have said so.
   */
  isInDoubt?: boolean;
}

export const COUNTDOWN_SECONDS = 5;
const KEPT_FOREIGN_IDS = 20;

/**
 * The alarm that the rider has raised, with how long each field lives and whether it outlives a restart.
 * Calls and recordings are told to the safety team as `Report`s.
 */
const sosFields = {
  // How far it is
  sosStage: untilSosEnds<SosStage>('DeActivated', 'saved'),
  secondsLeft: untilSosEnds(COUNTDOWN_SECONDS),
  /** When the rider has begun its countdown, by the phone's clock. */
  countdownBeganAt: untilSosEnds<number | undefined>(undefined, 'saved'),
  triggerSource: untilSosEnds('unknown', 'saved'),
  isMarkingSafe: untilSosEnds(false),
  /** They have just said so, and no answer is late yet. */
  isSafeAwaited: untilSosEnds(false),

  // Whom it is about: see `SosRide`
  bookingId: untilSosEnds<string | undefined>(undefined, 'saved'),
  rideId: untilSosEnds<string | undefined>(undefined, 'saved'),
  isRideEnded: untilSosEnds(false, 'saved'),
  passenger: untilSosEnds<Passenger>('unknown', 'saved'),
  isOnScreen: untilSosEnds<boolean | undefined>(undefined, 'saved'),
  /** When one was raised that only the backend knew. */
  raisedAt: untilSosEnds<number | undefined>(undefined, 'saved'),
  /** The rider has said it themselves. */
  isSubjectChosen: untilSosEnds(false, 'saved'),

  // At the backend
  sosId: untilSosEnds<string | undefined>(undefined, 'saved'),
  unsent: untilSosEnds<UnsentSos | undefined>(undefined, 'saved'),
  kaptureTicketId: untilSosEnds<string | undefined>(undefined, 'saved'),
  /** Whether it went to the safety team, and not to the police. Unset for one that only the backend knew. */
  isWithTeam: untilSosEnds<boolean | undefined>(undefined, 'saved'),
  /** It was a sharing before, of which not all contacts have heard. */
  hasUntoldContacts: untilSosEnds<boolean | undefined>(undefined, 'saved'),
  /**
   * When the rider has said that they are safe. Until the SOS ends, nobody knows
   * whether the backend has heard it.
   */
  saidSafeAt: untilSosEnds<number | undefined>(undefined, 'saved'),

  // Its calls and tools
  /** For this SOS, by itself. */
  hasDialerOpened: untilSosEnds(false, 'saved'),
  /**
   * The phone was locked when this SOS was to call somebody. The rider can
   * place that call when they are back.
   */
  isCallDue: untilSosEnds<boolean | undefined>(undefined, 'saved'),
  /** The rider has asked for the police themselves, and the phone was put away before it dialled. */
  isPoliceAwaited: untilSosEnds<boolean | undefined>(undefined, 'saved'),
  /** When the rider called the police themselves, or saw the dialer with their number. */
  policeCalledAt: untilSosEnds<number | undefined>(undefined, 'saved'),
  activeSafetyTool: untilSosEnds<'PlaySiren' | 'RecordAudio' | undefined>(undefined),
  isSirenPlaying: untilSosEnds(false),
  hasAudioBeenShared: untilSosEnds(false, 'saved'),

  // The rider's settings, and what the backend has told of their rides
  defaultContact: untilLogout<PersonDefaultEmergencyNumberAPIEntity | undefined>(undefined, 'saved'),
  autoCallDefaultContact: untilLogout(false, 'saved'),
  safetyFlow: untilLogout<SafetyFlow>('DEFAULT', 'saved'),
  /** The ride of which the backend has told that. */
  safetyFlowRideId: untilLogout<string | undefined>(undefined, 'saved'),

  // What has to be settled with the backend when the alarm is over
  /** When a request left that has reached the backend and has no answer yet. */
  inWorkSince: untilLogout<number | undefined>(undefined, 'saved'),
  /**
   * The rider has stopped this sharing, and the backend hasn't heard of that
   * yet: its followers go on looking.
   */
  stoppedSharing: untilLogout<LocationSharingContext | undefined>(undefined, 'saved'),
  /** The backend has been asked for an SOS that was open when the rider signed in. */
  wasLookedFor: untilLogout(false, 'saved'),
  /** Resolved SOS and followed rides: the backend may name these ids, but they are no alarm of this rider. */
  foreignIds: untilLogout<string[]>([], 'saved'),
};

export type SosState = ValuesOf<typeof sosFields>;
const initialState: SosState = initialValues(sosFields);
const keptBySosEnd = fieldsWith(sosFields, field => field.until !== 'sosEnds');

const isRunning = ({ sosId, unsent }: SosState) => !!sosId || !!unsent;

/** The state without an SOS. It keeps what belongs to the rider rather than to one alarm. */
const calm = (state: SosState): SosState => ({ ...initialState, ...pick(state, keptBySosEnd) });

const setSubject = (state: SosState, { bookingId, rideId, isRideEnded, passenger, isOnScreen }: SosRide) =>
  Object.assign(state, { bookingId, rideId, isRideEnded, passenger, isOnScreen });

const withForeignId = ({ foreignIds }: SosState, id: string) =>
  [...foreignIds.filter(other => other !== id), id].slice(-KEPT_FOREIGN_IDS);

const sosSlice = createSlice({
  name: 'sos',
  initialState,
  reducers: {
    ...fieldSetters<SosState>()({
      setSosTriggerSource: 'triggerSource',
      setPassenger: 'passenger',
      setSecondsLeft: 'secondsLeft',
      setCountdownBeganAt: 'countdownBeganAt',
      setKaptureTicketId: 'kaptureTicketId',
      activateSafetyTool: 'activeSafetyTool',
      setSirenPlaying: 'isSirenPlaying',
      setIsMarkingSafe: 'isMarkingSafe',
      setIsSafeAwaited: 'isSafeAwaited',
      setHasDialerOpened: 'hasDialerOpened',
      setIsCallDue: 'isCallDue',
      setIsPoliceAwaited: 'isPoliceAwaited',
      setPoliceCalledAt: 'policeCalledAt',
      setAudioShared: 'hasAudioBeenShared',
      setDefaultContact: 'defaultContact',
      setAutoCallDefaultContact: 'autoCallDefaultContact',
      setIsRideEnded: 'isRideEnded',
      setRaisedAt: 'raisedAt',
      setInWorkSince: 'inWorkSince',
      setSaidSafeAt: 'saidSafeAt',
      setHasUntoldContacts: 'hasUntoldContacts',
      setStoppedSharing: 'stoppedSharing',
      setWasLookedFor: 'wasLookedFor',
    }),
    setSafetyFlow(state, { payload }: PayloadAction<{ flow: SafetyFlow; rideId: string }>) {
      state.safetyFlow = payload.flow;
      state.safetyFlowRideId = payload.rideId;
    },
    resetActiveSafetyTool(state) {
      state.activeSafetyTool = undefined;
    },
    /** A running SOS is never hidden, nor counted down again. */
    setsosStage(state, { payload: stage }: PayloadAction<SosStage>) {
      state.sosStage = isRunning(state) && stage !== 'CallingPolice' ? 'Activated' : stage;
    },
    /** A running SOS stays with the ride in which it was raised. */
    setSosRide(state, { payload }: PayloadAction<SosRide>) {
      if (isRunning(state)) return;
      setSubject(state, payload);
      state.isSubjectChosen = false;
    },
    /** The rider has said whom the SOS is about. If it runs for another ride, it has to be raised again. */
    setSosSubject(state, { payload }: PayloadAction<SosRide>) {
      if (isRunning(state) && payload.rideId !== state.rideId) {
        state.unsent = {
          triggerApiList: state.unsent?.triggerApiList ?? ['KAPTURE'],
          isInDoubt: state.unsent?.isInDoubt,
        };
        state.sosId = undefined;
        state.inWorkSince = undefined;
        state.saidSafeAt = undefined;
        state.isMarkingSafe = false;
      }
      setSubject(state, payload);
      state.isSubjectChosen = true;
    },
    rideRefused(state) {
      if (state.unsent) setSubject(state, { isRideEnded: state.isRideEnded, passenger: 'rider' });
    },
    sosRequested(state, { payload }: PayloadAction<UnsentSos>) {
      if (!state.sosId && !state.unsent) {
        state.unsent = payload;
        state.isWithTeam = payload.triggerApiList.includes('KAPTURE');
        state.hasDialerOpened = false;
      }
      state.hasAudioBeenShared = false;
      if (state.sosStage !== 'CallingPolice') state.sosStage = 'Activated';
    },
    sosSent(state) {
      if (state.unsent) state.unsent.wasSent = true;
    },
    changeUnsentSos(state, { payload }: PayloadAction<Partial<UnsentSos>>) {
      if (!state.unsent) return;
      Object.assign(state.unsent, payload);
      state.isWithTeam = state.unsent.triggerApiList.includes('KAPTURE');
    },
    /** The backend has the SOS. */
    setSosId(state, { payload }: PayloadAction<string>) {
      state.sosId = payload;
      state.unsent = undefined;
      state.inWorkSince = undefined;
      if (state.sosStage !== 'CallingPolice') state.sosStage = 'Activated';
    },
    addForeignId(state, { payload }: PayloadAction<string>) {
      state.foreignIds = withForeignId(state, payload);
    },
    /** The rider is safe, or the backend has resolved the SOS. Whoever is calling the police goes on with that. */
    sosEnded: state => ({
      ...calm(state),
      ...(state.sosStage === 'CallingPolice' && pick(state, ['sosStage'])),
      ...(state.sosId && { foreignIds: withForeignId(state, state.sosId) }),
    }),
    /** Clears what an earlier visit has left. It leaves an SOS alone that is counting down or running. */
    resetSosState: state =>
      state.sosStage === 'DeActivated' ? { ...calm(state), isSirenPlaying: state.isSirenPlaying } : state,
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof sosSlice> {}
}
/** An earlier release has saved as a yes or no whether an SOS is about somebody else. */
const { isForOther } = fieldsOf(readSavedState('sos'));
addSlice(sosSlice, {
  saved: {
    version: 1,
    fields: fieldsWith(sosFields, field => field.saving !== undefined),
    checks: { sosStage: saved => stages.includes(saved as SosStage), unsent: isObject },
  },
  vital: 'all',
});

export const sosActions = sosSlice.actions;
if (isForOther !== undefined) dispatch(sosActions.setPassenger(isForOther ? 'other' : 'rider'));

export const selectSos = (state: AppState) => state.sos;
export const selectSosStage = (state: AppState) => state.sos.sosStage;
/** An SOS, or a call to the police, is about to begin, and can still be cancelled. */
export const selectIsCountingDown = ({ sos }: AppState) =>
  sos.sosStage === 'Activating' || sos.sosStage === 'CallingPolice';
export const selectSosId = (state: AppState) => state.sos.sosId;
export const selectSosTriggerSource = (state: AppState) => state.sos.triggerSource;
/** The safety team is the one to alert outside a ride, and in one of which the backend hasn't told yet. */
export const selectSafetyFlow = ({ sos }: AppState, rideId: string | undefined): SafetyFlow =>
  rideId && rideId === sos.safetyFlowRideId ? sos.safetyFlow : 'DEFAULT';
/** Whether the app itself alerts the police, rather than the safety team. */
export function selectHasAlertedPolice(state: AppState) {
  const { isWithTeam, rideId } = state.sos;
  return isWithTeam === undefined ? selectSafetyFlow(state, rideId) === 'POLICE' : !isWithTeam;
}
export const selectKaptureTicketId = (state: AppState) => state.sos.kaptureTicketId;
export const selectActiveSafetyTool = (state: AppState) => state.sos.activeSafetyTool;
export const selectHasDialerOpened = (state: AppState) => state.sos.hasDialerOpened;
export const selectHasAudioBeenShared = (state: AppState) => state.sos.hasAudioBeenShared;
export const getSirenPlaying = (state: AppState) => state.sos.isSirenPlaying;
/**
 * Whether an SOS gives way to a new one: it waits for the rider's word, or they have said that they are safe.
 * The backend may have one that was sent, and then that one goes on.
 */
const selectGivesWay = ({ sos: { unsent, saidSafeAt } }: AppState) =>
  (!!unsent?.isInDoubt && !unsent.wasSent) || saidSafeAt !== undefined;
/** Whether a new SOS can be raised. The police whom the rider is calling don't give way to it. */
export const selectMayRaiseSos = (state: AppState) =>
  state.sos.sosStage === 'DeActivated' || (state.sos.sosStage !== 'CallingPolice' && selectGivesWay(state));
/** The rider has said that they are safe, and nobody knows whether the backend has taken it. */
export const selectIsSafeUnheard = ({ sos }: AppState) => sos.saidSafeAt !== undefined && !sos.isSafeAwaited;
/** Whether the rider has raised an SOS that nobody has ended, be it sent or not. */
export const selectIsSosRunning = (state: AppState) => isRunning(state.sos);
/**
 * Whether somebody works on the rider's SOS, or will once it is sent. Nobody may if it waits for their word, nor
 * once they have said that they are safe.
 */
export const selectIsHelpComing = (state: AppState) => isRunning(state.sos) && !selectGivesWay(state);
