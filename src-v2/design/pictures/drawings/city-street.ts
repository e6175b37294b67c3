import { drawnTransit } from './buses-and-trains';
import { circle, type Drawing, GROUND } from './drawing';
import { drawnRickshaws } from './rickshaws';

/** Where the street runs. What lies below it shows only beside a sheet's rounded corners. */
const STREET = 84;
const BELOW = 116;

type House = readonly [width: number, height: number];

/** The houses of the back row, from the left edge on. */
const farHouses: House[] = [
  [34, 22],
  [22, 38],
  [40, 18],
  [26, 44],
  [44, 24],
  [24, 50],
  [38, 28],
  [30, 20],
  [26, 42],
  [46, 22],
  [22, 36],
  [50, 26],
];
const nearHouses: House[] = [
  [22, 14],
  [30, 28],
  [26, 16],
  [20, 34],
  [48, 12],
  [28, 24],
  [24, 38],
  [60, 14],
  [26, 30],
  [44, 10],
  [30, 26],
  [44, 16],
];

const outlineOf = (houses: readonly House[]) =>
  `M0 ${STREET}${houses.map(([width, height]) => `V${STREET - height}h${width}`).join('')}V${STREET}z`;

function windowsOf(houses: readonly House[]) {
  let x = 0;
  return houses
    .map(([width, height]) => {
      const left = x + 6;
      x += width;
      if (height < 20) return '';
      const floors = Math.floor((height - 6) / 9);
      return Array.from({ length: floors }, (_, floor) => {
        const y = STREET - height + 6 + 9 * floor;
        return `M${left} ${y}h4v4h-4zM${x - 10} ${y}h4v4h-4z`;
      }).join('');
    })
    .join('');
}

const trees = [8, 92, 104, 178, 330, 392];

/** A city's street with a bus and an auto on their way. The sky is clear, so that a map can show through. */
export const cityStreet: Drawing = {
  box: [402, 229],
  shapes: [
    { d: outlineOf(farHouses), fill: '#CFE1F4' },
    { d: outlineOf(nearHouses), fill: '#A8C9EA' },
    { d: windowsOf(nearHouses), fill: '#FFFFFF', opacity: 0.8 },
    { d: trees.map(x => `M${x} ${STREET}v-10`).join(''), stroke: '#8A6A4A', strokeWidth: 2 },
    { d: trees.map(x => circle(x, STREET - 14, 8)).join(''), fill: '#6FB283' },
    { d: trees.map(x => circle(x + 4, STREET - 10, 5)).join(''), fill: '#5A9F70' },
    { d: `M0 ${STREET}h402V${BELOW}H0z`, fill: '#8FA3BA' },
  ],
  insets: [
    { drawing: drawnTransit.bus, x: 226, y: STREET + 1 - GROUND * 0.42, scale: 0.42 },
    { drawing: drawnRickshaws.auto, x: 118, y: STREET + 1 - GROUND * 0.27, scale: 0.27 },
  ],
};
