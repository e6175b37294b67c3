/*
 * Sorts the railway's answers into kinds of refusal, keeps the latest one in the session and
 * builds what its pop-up shows. `recognisedRefusal` tests an answer against the rows of
 * `subwayErrorConfigs`, and `showSubwayError` stores a kind together with the railway's own words.
 * `createSubwayPopUpState` turns such a pair into title, body and button. The session holds a
 * single record, so a new refusal replaces the one before it.
 */
import { quietly } from '@/app/async/quietly';
import { sessionActions } from '@/app/session/session-slice';
import { type AppState, dispatch, store } from '@/app/store/store';
import type { TextKey } from '@/i18n/english';
import { getTranslationString } from '@/i18n/translate';
import { requestLocationAccess } from '@/places/location/location-permission';
import { railwayTexts as texts } from './railway-texts';

/**
 * The values double as the keys of `subwayErrorConfigs`. A new kind therefore doesn't compile
 * until it has a row there.
 */
export const SubwayErrorPopUpType = {
  DeviceChange: 'deviceChange',
  UnknownError: 'unknownError',
  CrisGeoFenceError: 'crisGeoFenceError',
  AutomaticTimeError: 'automaticTimeError',
  LocationDisabledError: 'locationDisabledError',
} as const;
export type SubwayErrorPopUpType = (typeof SubwayErrorPopUpType)[keyof typeof SubwayErrorPopUpType];

interface SubwayErrorConfig {
  /** Recognises the SDK's answer. The first row that does, decides. */
  matches?(respCode: unknown, respMessage: string): boolean;
  body: TextKey;
  /** Where the railway's own words go. */
  message?: 'asBody' | 'belowBody';
  buttonTitle: TextKey;
  testId: string;
  onPress?(): void;
}

const HANDSET_CHANGED = 30052;

/**
 * Both flags are in the store before the request starts. The request isn't awaited, so the
 * button's handler returns at once.
 */
function enableLocation() {
  dispatch(sessionActions.setHasRequestedLocationPermission(true));
  dispatch(sessionActions.setHasRequestedForeGps(true));
  void quietly('Location was not turned on:', requestLocationAccess);
}

/** Why the railway refuses a ticket, and what the rider is told. */
export const subwayErrorConfigs: Record<SubwayErrorPopUpType, SubwayErrorConfig> = {
  deviceChange: {
    // `Number` accepts the code as a number or as text, so 30052 and '30052' both match. A missing
    // code becomes NaN, which equals nothing.
    matches: code => Number(code) === HANDSET_CHANGED,
    body: texts.ThisNumberHasActiveTickets,
    buttonTitle: texts.GetOTP,
    testId: 'device-change-get-otp',
  },
  crisGeoFenceError: {
    // The message is put in lower case first, so the phrase here must stay in lower case too.
    matches: (_, message) => message.toLowerCase().includes('away from the railway station'),
    body: texts.TrainBookingRestrictedNearStation,
    message: 'belowBody',
    buttonTitle: 'GotIt',
    testId: 'cris-geofence-error-got-it',
  },
  automaticTimeError: {
    // Capitals count here, unlike in the geofence row.
    matches: (_, message) => message.includes('AUTOMATIC_TIME_ENABLED'),
    body: texts.SetDateTimeAutomaticallyToBookTrain,
    message: 'belowBody',
    buttonTitle: 'GotIt',
    testId: 'automatic-time-error-got-it',
  },
  locationDisabledError: {
    body: texts.LOCATION_PERMISSION_MISSING,
    buttonTitle: texts.EnableLocation,
    testId: 'location-disabled-error-enable-location',
    onPress: enableLocation,
  },
  unknownError: {
    body: texts.WeCouldntBookTrainAtThisTime,
    message: 'asBody',
    buttonTitle: 'GotIt',
    testId: 'unknow-error-got-it',
  },
};

/** With `onMoreOptions`, the pop-up for an unknown error leads to other ways to travel. */
const createSubwayErrorConfigs = (onMoreOptions?: () => void): typeof subwayErrorConfigs => ({
  ...subwayErrorConfigs,
  unknownError: {
    ...subwayErrorConfigs.unknownError,
    ...(onMoreOptions && {
      buttonTitle: texts.MoreOptions,
      testId: 'unknow-error-more-options',
      onPress: onMoreOptions,
    }),
  },
});

/** What the pop-up of a refusal says and offers. */
export function createSubwayPopUpState(
  kind: SubwayErrorPopUpType,
  onMoreOptions?: () => void,
  said?: string,
) {
  // `onPress` stays undefined for a kind whose row has none, unless `onMoreOptions` fills it in
  // for the unknown error. Whoever draws the button has to allow for that.
  const { body, message, buttonTitle, testId, onPress } = createSubwayErrorConfigs(onMoreOptions)[kind];
  return {
    popUpProps: {
      title: texts.TrainBookingUnavailable,
      body: (message === 'asBody' && said) || getTranslationString(body),
    },
    buttonProps: { title: buttonTitle, testId, onPress },
    railwaysErrorMessage: message === 'belowBody' ? said : undefined,
  };
}

/**
 * Rows are tried in the order they are written, so code 30052 gives `deviceChange` whatever the
 * message says. Rows without `matches` are passed over, which means that `locationDisabledError`
 * and `unknownError` never come out of here. When no row fits the result is undefined, and the
 * caller has to choose a kind.
 */
export const recognisedRefusal = (respCode: unknown, respMessage = '') =>
  (Object.keys(subwayErrorConfigs) as SubwayErrorPopUpType[]).find(kind =>
    subwayErrorConfigs[kind].matches?.(respCode, respMessage),
  );

/**
 * The railway's last refusal. It is held after its pop-up was swiped away, until the rider has dealt with it.
 */
export interface SubwayPopUpState {
  errorCategory: SubwayErrorPopUpType;
  railwaysErrorMessage?: string;
  visible: boolean;
}

export const selectSubwayPopUpState = (state: AppState) =>
  state.session.subWayPopUpState as SubwayPopUpState | undefined;

const keep = (state: SubwayPopUpState | undefined) =>
  void dispatch(sessionActions.setSubwayPopUpState(state));

/**
 * The whole record is replaced, so words from an earlier refusal can't linger beside a new kind.
 */
export const showSubwayError = (errorCategory: SubwayErrorPopUpType, railwaysErrorMessage?: string) =>
  keep({ errorCategory, railwaysErrorMessage, visible: true });

export const dismissAllSubwayErrors = () => keep(undefined);

/**
 * Changes the flag of a refusal that is still held. After `dismissAllSubwayErrors` there is none,
 * so a pop-up that reports its closing late can't bring the refusal back.
 */
export function setSubwayErrorVisible(visible: boolean) {
  const held = selectSubwayPopUpState(store.getState());
  if (held) keep({ ...held, visible });
}
