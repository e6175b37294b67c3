/*
 * Reads the answers about places: names and details of places, which need a location, and found
 * destinations, where nearly everything may be missing. The destination records are built from the
 * inside out, because each decoder is a constant that must exist before the next one uses it.
 * Address parts come in two forms, and those of destinations are converted so that callers deal
 * with `AddressResp` alone.
 */
import { decoder, fieldTexts, type Value } from '../../codec/decoder';
import { answerList, each, list } from '../../codec/lists';
import { optional, record, withDefault } from '../../codec/record';
import { anyJson, int, number, text, texts } from '../../codec/scalars';
import { decodeLatLngV2, decodeLatLong } from './places';

/** One part of an address; its types say which, such as "postal_code". */
const decodeAddressResp = record({ longName: text, shortName: text, types: texts });
/**
 * `decodeAddressComponentV4` must produce this type too, so a field added to the record above has
 * to be filled there as well.
 */
export type AddressResp = Value<typeof decodeAddressResp>;

/**
 * Only the address parts and the location are required, so callers can't count on a `placeId` or a
 * formatted address.
 */
const decodePlaceName = record({
  addressComponents: each(decodeAddressResp),
  formattedAddress: optional(text),
  location: decodeLatLong,
  placeId: optional(text),
  plusCode: optional(text),
  source: optional(text),
});
export type PlaceName = Value<typeof decodePlaceName>;

/**
 * For an answer that is itself a list of places.
 */
export const decodePlaceNameArray = answerList('placeName', decodePlaceName);

export const decodeGetPlaceDetailsResp = record({
  addressComponents: each(decodeAddressResp),
  formattedAddress: optional(text),
  location: decodeLatLong,
  placeId: optional(text),
});
export type GetPlaceDetailsResp = Value<typeof decodeGetPlaceDetailsResp>;

/**
 * The defaults exist because `AddressResp` requires all three fields. A part with only the
 * `longText` "Pune" becomes one with the `longName` "Pune", an empty `shortName` and no types.
 */
const addressPart = record({
  longText: withDefault(text, ''),
  shortText: withDefault(text, ''),
  types: withDefault(texts, []),
});

/** A part of an address as destination search names it, brought into the form of all others. */
const decodeAddressComponentV4 = decoder<AddressResp>({
  read: json => {
    // `read` gives undefined for what it can't read, and the `&&` below passes that on instead of
    // failing on `part.longText`.
    const part = addressPart.read(json);
    return part && { longName: part.longText, shortName: part.shortText, types: part.types };
  },
  explain: addressPart.explain,
  texts: fieldTexts.record,
});

/**
 * Neither field is required, so there may be a language without a text.
 */
const decodeLocalizedText = record({ languageCode: optional(text), text: optional(text) });
export type LocalizedText = Value<typeof decodeLocalizedText>;

/**
 * The coordinates are taken as any JSON, so their shape is unchecked here, unlike the outlines
 * from `decodeGeoJsonOutline`, which become points with `lat` and `lon`.
 */
const decodeDisplayPolygon = record({ _type: optional(text), coordinates: optional(anyJson) });
export type DisplayPolygon = Value<typeof decodeDisplayPolygon>;

const decodePostalAddress = record({
  addressLines: optional(texts),
  administrativeArea: optional(text),
  languageCode: optional(text),
  locality: optional(text),
  organization: optional(text),
  postalCode: optional(text),
  recipients: optional(texts),
  regionCode: optional(text),
  revision: optional(int),
  sortingCode: optional(text),
  sublocality: optional(text),
});
export type PostalAddress = Value<typeof decodePostalAddress>;

/**
 * Serves as the primary place of a destination, as its containing and sub-destinations, and as the
 * place of a landmark. No field is required, so even the location must be checked before use.
 */
const decodeDestinationPlace = record({
  addressComponents: optional(each(decodeAddressComponentV4)),
  displayName: optional(decodeLocalizedText),
  displayPolygon: optional(decodeDisplayPolygon),
  formattedAddress: optional(text),
  location: optional(decodeLatLngV2),
  place: optional(text),
  postalAddress: optional(decodePostalAddress),
  primaryType: optional(text),
  structureType: optional(text),
  types: optional(texts),
});
export type DestinationPlace = Value<typeof decodeDestinationPlace>;

/**
 * `entrance_tags` keeps the spelling of the answer, as does `altitude_meters` below: the key in a
 * record is also the key that is looked up. Locations here have `latitude` and `longitude`, not
 * the `lat` and `lon` of `decodeLatLong`.
 */
const decodeEntrance = record({
  entrance_tags: optional(texts),
  location: optional(decodeLatLngV2),
  place: optional(text),
  streetViewAnnotation: optional(anyJson),
  streetViewThumbnail: optional(anyJson),
});
export type Entrance = Value<typeof decodeEntrance>;

const decodeNavigationPoint = record({
  altitude_meters: optional(number),
  entranceAnnotation: optional(anyJson),
  location: optional(decodeLatLngV2),
  navigationPointToken: optional(text),
  streetViewThumbnail: optional(anyJson),
  travelModes: optional(texts),
  usages: optional(texts),
});
export type NavigationPoint = Value<typeof decodeNavigationPoint>;

/**
 * Either distance can be there without the other, so neither can stand for both.
 */
const decodeLandmark = record({
  place: optional(decodeDestinationPlace),
  relationalDescription: optional(decodeLocalizedText),
  straightLineDistanceMeters: optional(number),
  tags: optional(texts),
  travelDistanceMeters: optional(number),
});
export type Landmark = Value<typeof decodeLandmark>;

/**
 * `primary` is optional like the rest, so a destination may have entrances or landmarks but no
 * main place.
 */
const decodeDestination = record({
  arrivalSummary: optional(decodeLocalizedText),
  containingPlaces: optional(list(decodeDestinationPlace)),
  entrances: optional(list(decodeEntrance)),
  landmarks: optional(list(decodeLandmark)),
  navigationPoints: optional(list(decodeNavigationPoint)),
  parkingOptions: optional(anyJson),
  primary: optional(decodeDestinationPlace),
  subDestinations: optional(list(decodeDestinationPlace)),
});
export type Destination = Value<typeof decodeDestination>;

/**
 * An answer without `destinations` is accepted too, so callers must handle a missing list as well
 * as an empty one.
 */
export const decodeSearchDestinationsResp = record({ destinations: optional(list(decodeDestination)) });
export type SearchDestinationsResp = Value<typeof decodeSearchDestinationsResp>;
