/*
 * Reads the answers about an SOS: the one to raising it, its details, its position and state while
 * it is tracked, and the contacts involved. The full SOS and the tracking answer use the same
 * decoders for state and status, so both accept the same values. Contacts are read with the record
 * from the safety settings, so a change to that record reaches the answers here too.
 */
import type { Value } from '../../codec/decoder';
import { each, list } from '../../codec/lists';
import { optional, record, withDefault } from '../../codec/record';
import { alias, boolean, int, number, text } from '../../codec/scalars';
import { union } from '../../codec/union';
import { apiEnums } from '../../enums/api-enums';
import { decodePersonDefaultEmergencyNumberAPIEntity } from './safety';

const { decodeSosState } = apiEnums.SosState;
const { decodeSosStatus } = apiEnums.SosStatus;

export const decodeSosRes = record({
  sosId: text,
  /** The ticket that the backend has opened with the support desk. */
  kaptureTicketId: optional(text),
  externalSOSSuccess: optional(boolean),
});
export type SosRes = Value<typeof decodeSosRes>;

export const decodeStartTrackingRes = record({ sosId: text, trackingUrl: text });
export type StartTrackingRes = Value<typeof decodeStartTrackingRes>;

/**
 * The id is plain text, but has a failure message of its own that names it.
 */
const decodeEmergencyContactId = alias(text, 'failed to decode EmergencyContactId string');

/** What an SOS was raised for. */
const decodeSosType = union('tag', 'contents', {
  AudioRecording: null,
  CSAlertSosTicket: null,
  CustomerCare: null,
  EmergencyContact: decodeEmergencyContactId,
  KaptureDashboard: null,
  Police: null,
  SafetyFlow: null,
});
/**
 * Only `EmergencyContact` carries contents, the id of the contact. So the tag 'EmergencyContact'
 * with the contents 'c1' keeps 'c1', while 'Police' says all by its tag. Narrow by `tag` before
 * reading `contents`.
 */
export type SosType = Value<typeof decodeSosType>;

/** An alarm, or with the state "LiveTracking" a plain sharing of the rider's position. */
const decodeSos = record({
  createdAt: text,
  flow: decodeSosType,
  id: text,
  merchantId: optional(text),
  merchantOperatingCityId: optional(text),
  personId: text,
  rideId: optional(text),
  sosState: optional(decodeSosState),
  status: decodeSosStatus,
  ticketId: optional(text),
  updatedAt: text,
});
/**
 * `status` is required but `sosState` is not, so code that tells live tracking from an alarm has
 * to decide what a missing state means.
 */
export type Sos = Value<typeof decodeSos>;

/** How an SOS is passed on to an emergency service. */
const decodeExternalSOSConfig = record({
  flow: withDefault(apiEnums.ExternalSOSFlow.decodeExternalSOSFlow, 'ERSS'),
  triggerSource: withDefault(apiEnums.ExternalSOSTriggerSource.decodeExternalSOSTriggerSource, 'FRONTEND'),
  latLonRequired: withDefault(boolean, false),
  mediaRequired: withDefault(boolean, false),
  trackingLinkRequired: withDefault(boolean, false),
  stateCode: optional(text),
  tracePollingIntervalSeconds: optional(int),
});
/**
 * A config that lacks the fields with defaults reads as flow 'ERSS', triggered by 'FRONTEND', with
 * position, media and tracking link not required. The polling interval has no default, so whoever
 * polls must choose one when it is undefined.
 */
export type ExternalSOSConfig = Value<typeof decodeExternalSOSConfig>;

/**
 * Either part can be missing without the other, so finding a config doesn't prove that there is an
 * SOS.
 */
export const decodeSosDetailsRes = record({
  sos: optional(decodeSos),
  externalSOSConfig: optional(decodeExternalSOSConfig),
});
export type SosDetailsRes = Value<typeof decodeSosDetailsRes>;

/**
 * Latitude and longitude are both required, so a position that has been read is complete; only its
 * accuracy may be unknown.
 */
export const decodeSosLocationRes = record({ accuracy: optional(number), lat: number, lon: number });
export type SosLocationRes = Value<typeof decodeSosLocationRes>;

/**
 * The status can arrive without a position, so a map has to cope with having no point to show.
 */
export const decodeSosTrackingRes = record({
  currentLocation: optional(decodeSosLocationRes),
  sosState: optional(decodeSosState),
  status: decodeSosStatus,
});
export type SosTrackingRes = Value<typeof decodeSosTrackingRes>;

const decodeContactsDetail = record({ personId: text, updateTime: text });
export type ContactsDetail = Value<typeof decodeContactsDetail>;

/** When each contact last looked at a shared ride. */
export const decodeEmergencyContactsStatusRes = record({ details: each(decodeContactsDetail) });
export type EmergencyContactsStatusRes = Value<typeof decodeEmergencyContactsStatusRes>;

/**
 * Holds the same contact records as the emergency settings, without the settings around them.
 */
export const decodeGetProfileDefaultEmergencyNumbersResp = record({
  defaultEmergencyNumbers: list(decodePersonDefaultEmergencyNumberAPIEntity),
});
export type GetProfileDefaultEmergencyNumbersResp = Value<typeof decodeGetProfileDefaultEmergencyNumbersResp>;
