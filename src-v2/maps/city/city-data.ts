import type { LatLong } from '@/app/session/places';
import { cityPlace, laid } from './city-place';

/** Kinds of road, from the widest to the narrowest. */
const roadKinds = ['motorway', 'trunk', 'primary', 'secondary', 'street'] as const;
export type RoadKind = (typeof roadKinds)[number];

interface Road {
  kind: RoadKind;
  name: string;
  /** Roads that meet share a vertex. */
  path: LatLong[];
}

export interface Ground {
  name: string;
  outline: LatLong[];
}

interface Quarter {
  name: string;
  centre: LatLong;
  /** Quarters of rank 1 are the best known. */
  rank: number;
}

export interface City {
  roads: Road[];
  lakes: Ground[];
  parks: Ground[];
  airfields: Ground[];
  quarters: Quarter[];
}

/** What `scripts/make-city.mjs` writes. Each name is followed by the text of its paths. */
interface PackedCity {
  /** For each kind of road its names. */
  roads: string[][][];
  lakes: string[][];
  parks: string[][];
  airfields: string[][];
  quarters: (string | number)[][];
}

const UNITS_PER_DEGREE = 1e5;
const FIRST_CHARACTER = 35;
/** Stands for the backslash, which JSON would double. */
const BACKSLASH_STAND_IN = 33;

let city: Promise<City> | undefined;
cityPlace.subscribe(() => {
  city = undefined;
});

/** The city that is drawn where no map tiles can be had. A failed load is forgotten. */
export function loadCity(): Promise<City> {
  city ??= Promise.all([
    import('./bangalore.json'),
    // Where it was drawn, it needs no other names.
    cityPlace.get().city ? import('./city-names') : undefined,
  ])
    .then(([{ default: packed }, { nameOnMap } = { nameOnMap: String }]) => unpackCity(packed, nameOnMap))
    .catch(error => {
      city = undefined;
      throw error;
    });
  return city;
}

function unpackCity(packed: PackedCity, nameOnMap: (drawn: string) => string): City {
  const grounds = (list: string[][]) =>
    list.flatMap(([name = '', text = '']) =>
      unpackPaths(text).map((outline): Ground => ({ name: nameOnMap(name), outline })),
    );
  return {
    roads: roadKinds.flatMap((kind, i) =>
      (packed.roads[i] ?? []).flatMap(([name = '', text = '']) =>
        unpackPaths(text).map((path): Road => ({ kind, name: nameOnMap(name), path })),
      ),
    ),
    lakes: grounds(packed.lakes),
    parks: grounds(packed.parks),
    airfields: grounds(packed.airfields),
    quarters: packed.quarters
      .map(([name, lat, lon, rank]) => ({
        name: nameOnMap(String(name)),
        centre: laid({ lat: Number(lat), lon: Number(lon) }),
        rank: Number(rank),
      }))
      .filter(({ name }) => name),
  };
}

/**
 * Unpacks paths, whose numbers take five bits a character. A vertex is stored as its difference from the
 * last.
 */
export function unpackPaths(text: string): LatLong[][] {
  let at = 0;
  const read = () => {
    let value = 0;
    let bits = 32;
    for (let shift = 0; bits & 32; shift += 5) {
      const code = text.charCodeAt(at++);
      bits = (code === BACKSLASH_STAND_IN ? 92 : code) - FIRST_CHARACTER;
      value |= (bits & 31) << shift;
    }
    return value & 1 ? -(value + 1) / 2 : value / 2;
  };
  const paths: LatLong[][] = [[]];
  let lat = 0;
  let lon = 0;
  while (at < text.length) {
    if (text[at] === ' ') {
      at++;
      paths.push([]);
    }
    lat += read();
    lon += read();
    paths.at(-1)?.push(laid({ lat: lat / UNITS_PER_DEGREE, lon: lon / UNITS_PER_DEGREE }));
  }
  return paths;
}
