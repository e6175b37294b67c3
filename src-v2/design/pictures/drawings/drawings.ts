/*
 * Gathers the drawings of the sibling modules into one table, keyed by picture name, and composes
 * four two-vehicle pictures on the way.
 */
import type { DrawnPictureName } from '../drawn-picture-names';
import { drawnBikes } from './bikes';
import { drawnTransit } from './buses-and-trains';
import { drawnCars } from './cars';
import { cityStreet } from './city-street';
import { drawnCoin } from './coin';
import { drawnDog } from './dog';
import { type Drawing, pair } from './drawing';
import { drawnEmblem } from './emblem';
import { drawnFamily } from './family';
import { drawnGifts } from './gifts';
import { drawnRickshaws } from './rickshaws';
import { drawnServices } from './services';
import { drawnVans } from './vans';

/**
 * Taken out by name because the pairs below reuse them; the same objects also enter the table
 * through the spread of drawnCars.
 */
const { hatchback, sedan, suv } = drawnCars;

/**
 * The Record type makes a name without a drawing a type error, but a surplus key that arrives
 * through a spread goes unreported. If two entries share a key, the later one wins.
 */
export const drawings: Record<DrawnPictureName, Drawing> = {
  ...drawnRickshaws,
  ...drawnBikes,
  ...drawnCars,
  ...drawnVans,
  ...drawnTransit,
  ...drawnServices,
  anyVehicle: pair(sedan, drawnRickshaws.auto),
  bikeOrSedan: pair(sedan, drawnBikes.bike),
  hatchbackOrSedan: pair(sedan, hatchback),
  hatchbackOrSuv: pair(suv, hatchback),
  dog: drawnDog,
  cityStreet,
  ...drawnEmblem,
  ...drawnGifts,
  family: drawnFamily,
  rupeeCoin: drawnCoin,
};
