/**
 * Holds sample answers about places: a looked-up address, search destinations, the rider's saved
 * places, and two points with their service details. Three notations for a position are in use:
 * lat and lon fields, latitude and longitude fields, and bare pairs in polygons with longitude
 * first. The station point spreads the ordinary point and replaces two of its nulls with
 * restricted hours and a special location.
 */
const mgRoad = { lat: 12.9716, lon: 77.6197 };

const addressComponents = [
  { longName: 'MG Road', shortName: 'MG Road', types: ['route'] },
  { longName: 'Ashok Nagar', shortName: 'Ashok Nagar', types: ['sublocality', 'political'] },
  { longName: 'Bangalore', shortName: 'Bangalore', types: ['locality', 'political'] },
  { longName: '560001', shortName: '560001', types: ['postal_code'] },
];

export const placeDetails = {
  addressComponents,
  formattedAddress: 'MG Road, Bangalore, Karnataka 560001',
  location: mgRoad,
  placeId: 'mock_place_mg_road',
};

/**
 * Repeats the details under the same placeId and adds two fields, so a change to placeDetails
 * reaches both samples.
 */
export const placeNames = [{ ...placeDetails, plusCode: '7J4VXJC9+MV', source: 'mock' }];

/**
 * Address parts are called longText and shortText here, not longName and shortName as above, so
 * addressComponents cannot be reused.
 */
export const foundDestinations = {
  destinations: [
    {
      navigationPoints: [
        {
          location: { latitude: 12.9714, longitude: 77.6199 },
          navigationPointToken: 'token-1',
          travelModes: ['DRIVE'],
        },
      ],
      parkingOptions: null,
      primary: {
        addressComponents: [{ longText: 'MG Road', shortText: 'MG Road', types: ['route'] }],
        displayName: { languageCode: 'en', text: 'MG Road' },
        displayPolygon: {
          _type: 'Polygon',
          coordinates: [
            [
              [77.6197, 12.9716],
              [77.6199, 12.9716],
              [77.6199, 12.9718],
            ],
          ],
        },
        formattedAddress: 'MG Road, Bangalore, Karnataka 560001',
        location: { latitude: 12.9716, longitude: 77.6197 },
        place: 'places/mock_place_mg_road',
        types: ['route'],
      },
    },
  ],
};

export const savedPlaces = {
  list: [
    {
      area: 'Koramangala',
      city: 'Bangalore',
      lat: 12.9352,
      lon: 77.6245,
      placeId: 'mock_place_koramangala',
      tag: 'Home',
    },
    {
      area: 'Whitefield',
      city: 'Bangalore',
      lat: 12.9698,
      lon: 77.75,
      placeId: 'mock_place_whitefield',
      tag: 'Work',
    },
  ],
};

/** A point like any other. */
export const servedPoint = {
  city: 'Bangalore',
  currentCity: 'Bangalore',
  geoJson: null,
  hotSpotInfo: [{ centroidLatLong: { lat: 12.9712, lon: 77.6201 }, geoHash: 'tdr1wxv' }],
  isMetroServiceable: true,
  isSubwayServiceable: false,
  ptRestrictedHours: null,
  serviceable: true,
  specialLocation: null,
};

/**
 * Returns text, not an object, since specialLocation carries its polygon as a JSON string. The
 * double brackets are the nesting of a MultiPolygon: corners is one ring, [corners] one polygon,
 * [[corners]] the list of polygons. GeoJSON wants a closed ring, so the caller repeats its first
 * corner, [77.5695, 12.9752], at the end.
 */
const zone = (corners: [lon: number, lat: number][]) =>
  JSON.stringify({ type: 'MultiPolygon', coordinates: [[corners]] });

/**
 * The fixed specialLocationId must equal the id of the special location in stationPoint,
 * 'majestic'.
 */
const gate = (id: string, name: string, point: { lat: number; lon: number }) => ({
  canQueueUpOnGate: true,
  gateType: 'Pickup',
  id,
  name,
  point,
  specialLocationId: 'majestic',
});
/**
 * Both gate points lie inside the box that stationPoint passes to zone, latitude 12.9752 to
 * 12.9786. Each is used twice there, in the short gates list and in gatesInfo.
 */
const northGate = { lat: 12.9779, lon: 77.5722 };
const southGate = { lat: 12.9756, lon: 77.5717 };

/** A point inside a railway station, where riders are picked up at gates. */
export const stationPoint = {
  ...servedPoint,
  ptRestrictedHours: { metro: { endTime: '05:00:00', startTime: '23:00:00' }, subway: {} },
  specialLocation: {
    category: 'RailwayStation',
    createdAt: '2025-01-01T00:00:00Z',
    enabled: true,
    gates: [
      { name: 'North gate', point: northGate },
      { name: 'South gate', point: southGate },
    ],
    gatesInfo: [
      { ...gate('north', 'North gate', northGate), gateTags: ['badge#1'] },
      gate('south', 'South gate', southGate),
    ],
    geoJson: zone([
      [77.5695, 12.9752],
      [77.5735, 12.9752],
      [77.5735, 12.9786],
      [77.5695, 12.9786],
      [77.5695, 12.9752],
    ]),
    id: 'majestic',
    isOpenMarketEnabled: true,
    linkedLocationsIds: [],
    locationName: 'Majestic station',
    locationType: 'Closed',
    priority: 1,
    render: 'GATES_BASED',
  },
};
