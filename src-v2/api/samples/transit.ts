/**
 * Sample transit data for two stops on the bus route 335E-UP, one file-wide set of objects that
 * refer to each other. The two stops feed the stop list, the stations and stop mappings of the
 * network, and the arrival estimates. Two small builders fill in the repeated shapes: one for a
 * vehicle due at a stop, one for a seat in a bus. Everything is computed once on import from fixed
 * values, so each run gets the same data.
 */
const mgRoadStop = {
  code: 'BUS-MGR',
  lat: 12.9738,
  lon: 77.6119,
  name: 'MG Road',
  routeCodes: ['335E-UP', 'V-500'],
};
const whitefieldStop = {
  code: 'BUS-WFD',
  lat: 12.9698,
  lon: 77.75,
  name: 'Whitefield',
  routeCodes: ['335E-UP'],
};

export const possibleStops = [mgRoadStop, whitefieldStop];

/**
 * The stop is MG Road for each vehicle. arrival_time repeats the seconds left, while
 * arrival_time_unix adds them to a fixed base: 240 gives 1773894840.
 */
const passing = (vehicleNumber: string, etaSeconds: number) => ({
  eta: {
    arrival_time: etaSeconds,
    arrival_time_unix: 1773894600 + etaSeconds,
    eta_seconds: etaSeconds,
    stop_id: mgRoadStop.code,
    stopName: mgRoadStop.name,
  },
  serviceTierName: 'AC',
  serviceTierType: 'AC',
  vehicleNumber,
});

export const routesPassingStop = [
  {
    isLastStop: false,
    liveVehicles: [passing('KA57F1234', 240)],
    routeCode: '335E-UP',
    routeShortName: '335E',
    schedules: [passing('KA57F4321', 1140)],
  },
];

export const transitNetwork = {
  publicTransportConfigVersion: '2026-03-19',
  routeStopMappings: [
    { routeCode: '335E-UP', sequenceNum: 1, stopCode: mgRoadStop.code },
    { routeCode: '335E-UP', sequenceNum: 2, stopCode: whitefieldStop.code },
  ],
  routes: [
    {
      code: '335E-UP',
      dailyTripCount: 96,
      longName: 'MG Road To Whitefield',
      shortName: '335E',
      stopCount: 2,
      vehicleType: 'BUS',
    },
  ],
  stations: [mgRoadStop, whitefieldStop].map(({ code, lat, lon, name }) => ({
    code,
    lat,
    lon,
    name,
    vehicleType: 'BUS',
  })),
};

const savedAt = '2026-03-01T00:00:00.000Z';
/**
 * colNo counts from 1 and must stay within 1 to 4, as it picks a letter of 'ABCD'. seat(1, 3,
 * 'BOOKED') gets the id seat-1-3, the label 1C and the type AISLE, and is for ladies because it is
 * in row 1.
 */
const seat = (rowNo: number, colNo: number, status: string) => ({
  seat: {
    colNo,
    createdAt: savedAt,
    id: `seat-${rowNo}-${colNo}`,
    isBookable: true,
    isLadiesOnly: rowNo === 1,
    merchantId: 'merchant',
    merchantOperatingCityId: 'bangalore',
    rowNo,
    seatLabel: `${rowNo}${'ABCD'[colNo - 1]}`,
    seatLayoutId: 'layout-2x2',
    seatType: colNo === 1 || colNo === 4 ? 'WINDOW' : 'AISLE',
    updatedAt: savedAt,
  },
  status,
});

/**
 * The seats must fill the layout, 2 rows of 4 columns, and its id must equal the seatLayoutId that
 * each seat carries.
 */
export const tripSeats = {
  seatLayout: {
    columns: 4,
    createdAt: savedAt,
    id: 'layout-2x2',
    merchantId: 'merchant',
    merchantOperatingCityId: 'bangalore',
    name: '2 x 2',
    rows: 2,
    updatedAt: savedAt,
  },
  seats: [
    seat(1, 1, 'AVAILABLE'),
    seat(1, 2, 'BOOKED'),
    seat(1, 3, 'BOOKED'),
    seat(1, 4, 'AVAILABLE'),
    seat(2, 1, 'AVAILABLE'),
    seat(2, 2, 'AVAILABLE'),
    seat(2, 3, 'BLOCKED'),
    seat(2, 4, 'AVAILABLE'),
  ],
};
