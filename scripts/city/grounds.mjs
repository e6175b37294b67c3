// Lakes, parks and airfields: irregular shapes that end where a main road runs.
import { contains, crossing, noise, smooth, toPlane } from './plane.mjs';

const CORNERS = 22;

/** Metres that stay free between a shore and the road beside it. */
const VERGE = 45;

export function makeGround([name, lat, lon, length, width, turn], roads, roughness, seed) {
  const centre = toPlane([lat, lon]);
  const angle = (-turn * Math.PI) / 180;
  const rays = Array.from({ length: CORNERS }, (_, i) => {
    const around = (i / CORNERS) * 2 * Math.PI;
    const wobble = 1 + roughness * noise(Math.cos(around) * 2.1 + seed * 7, Math.sin(around) * 2.1, 1, seed);
    const [x, y] = [(Math.cos(around) * length * wobble) / 2, (Math.sin(around) * width * wobble) / 2];
    const ray = [x * Math.cos(angle) - y * Math.sin(angle), x * Math.sin(angle) + y * Math.cos(angle)];
    return { ray, share: upToRoad(centre, ray, roads) };
  });
  const shares = withoutSpikes(rays.map(({ share }) => share));
  const outline = rays.map(({ ray: [x, y] }, i) => [centre[0] + x * shares[i], centre[1] + y * shares[i]]);
  return { name, centre, outline: smooth(outline, 35, true) };
}

/** No corner is cut much less than its neighbours. */
function withoutSpikes(shares) {
  const even = [...shares];
  for (let round = 0; round < CORNERS; round++) {
    for (let i = 0; i < CORNERS; i++) {
      const beside = Math.min(even[(i + 1) % CORNERS], even[(i + CORNERS - 1) % CORNERS]);
      even[i] = Math.min(even[i], beside * 1.18);
    }
  }
  return even;
}

/** The share of a ray that ends short of the first road. */
function upToRoad(centre, ray, roads) {
  const reach = Math.hypot(...ray);
  const beyond = 1 + VERGE / reach;
  const end = [centre[0] + ray[0] * beyond, centre[1] + ray[1] * beyond];
  let share = 1;
  for (const { points } of roads) {
    for (let i = 1; i < points.length; i++) {
      const hit = crossing(centre, end, points[i - 1], points[i]);
      if (hit) share = Math.min(share, Math.max(hit[0] * beyond - VERGE / reach, 0.05));
    }
  }
  return share;
}

/** Whether a point lies on one of the grounds. */
export function groundFinder(grounds) {
  const boxes = grounds.map(({ outline }) => ({
    outline,
    west: Math.min(...outline.map(([x]) => x)),
    east: Math.max(...outline.map(([x]) => x)),
    south: Math.min(...outline.map(([, y]) => y)),
    north: Math.max(...outline.map(([, y]) => y)),
  }));
  return point =>
    boxes.some(
      ({ outline, west, east, south, north }) =>
        point[0] > west &&
        point[0] < east &&
        point[1] > south &&
        point[1] < north &&
        contains(outline, point),
    );
}
