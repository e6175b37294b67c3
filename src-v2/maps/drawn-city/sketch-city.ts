import type { LatLong } from '@/app/session/places';
import type { City } from '../city/city-data';
import { toRadians } from '../geometry/spherical-geometry';
import { groundColors, groundsOf, roadLooks, roadWidthAt } from './city-look';

export interface SketchView {
  center: LatLong;
  /** In the library's count. */
  zoom: number;
  /** Where on the screen the centre is. */
  at: { x: number; y: number };
}

const WORLD_SIZE = 512;

/** The place of a point on a world of size 1. */
const mercatorX = (lon: number) => lon / 360 + 0.5;
const mercatorY = (lat: number) => 0.5 - Math.log(Math.tan(Math.PI / 4 + toRadians(lat) / 2)) / (2 * Math.PI);

/** Draws ground and roads just as the map is going to show them. It takes the map seconds, this a moment. */
export function sketchCity(canvas: HTMLCanvasElement, city: City, { center, zoom, at }: SketchView) {
  const { clientWidth: width, clientHeight: height } = canvas;
  const ratio = globalThis.devicePixelRatio;
  canvas.width = width * ratio;
  canvas.height = height * ratio;
  const pen = canvas.getContext('2d');
  if (!pen || width === 0) return;
  pen.scale(ratio, ratio);
  pen.lineCap = 'round';
  pen.lineJoin = 'round';

  const size = WORLD_SIZE * 2 ** zoom;
  const left = mercatorX(center.lon) * size - at.x;
  const top = mercatorY(center.lat) * size - at.y;
  // Generous, since roads are wide and the world is round.
  const reachLon = (width / size) * 360;
  const reachLat = (height / size) * 360;
  const isInView = (path: readonly LatLong[]) =>
    path.some(({ lat }) => lat > center.lat - reachLat) &&
    path.some(({ lat }) => lat < center.lat + reachLat) &&
    path.some(({ lon }) => lon > center.lon - reachLon) &&
    path.some(({ lon }) => lon < center.lon + reachLon);
  const trace = (path: readonly LatLong[]) =>
    path.forEach(({ lat, lon }, i) => {
      const [x, y] = [mercatorX(lon) * size - left, mercatorY(lat) * size - top];
      if (i === 0) pen.moveTo(x, y);
      else pen.lineTo(x, y);
    });

  for (const { kind, outline } of groundsOf(city)) {
    if (!isInView(outline)) continue;
    pen.beginPath();
    trace(outline);
    pen.fillStyle = groundColors[kind];
    pen.fill();
  }
  for (const [kind, look] of Object.entries(roadLooks)) {
    if (zoom < look.minzoom) continue;
    pen.beginPath();
    for (const road of city.roads) if (road.kind === kind && isInView(road.path)) trace(road.path);
    pen.strokeStyle = look.color;
    pen.lineWidth = roadWidthAt(look, zoom);
    pen.stroke();
  }
}
