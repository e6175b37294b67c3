/*
 * Keeps the rider's pickup notes, each a text with perhaps a recording, and finds them by
 * position. A note has no id: reading, saving and deleting all go by the closest one within 50
 * metres. Saving and deleting then store the whole list anew, built from that note and the others.
 */
import type { LatLong } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { base64Of } from '../files/mock-uploads';
import { MockFile } from '../files/request-body';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { storedRecord } from '../stored-record';

interface Note extends LatLong {
  instruction: string;
  audioBase64?: string;
}

const NEAR_METRES = 50;
const done = { result: 'Success' };

export const pickupNotes = storedRecord<{ list: Note[] }>('pickupNotes', { list: [] });

const pointIn = (query: URLSearchParams) => ({
  lat: Number(query.get('lat')),
  lon: Number(query.get('lon')),
});

/** The note that counts at a point, and all the others. */
function notesAround(point: LatLong) {
  const metresTo = (note: Note) => distanceMetres(note, point);
  // Sorting works in place, so a copy is sorted and the stored list keeps its order.
  const list = [...pickupNotes.get().list].sort((a, b) => metresTo(a) - metresTo(b));
  // The list runs from near to far, so the first match is the nearest. Of notes at 20, 45 and 70
  // metres the first counts, and the other two are `others`. With none in range, `others` holds
  // them all.
  const closest = list.find(note => metresTo(note) <= NEAR_METRES);
  return { closest, others: list.filter(note => note !== closest) };
}

function closestNote({ query }: MockRequest) {
  // Without a note nearby, or without a recording, the fields are still there, as null.
  const { instruction = null, audioBase64 = null } = notesAround(pointIn(query)).closest ?? {};
  return { instruction, audioBase64 };
}

function saveNote({ body: { lat, lon, instruction, file } }: MockRequest) {
  if (!lat || !lon || typeof instruction !== 'string')
    return refused(400, 'INVALID_REQUEST', 'A note needs a position and a text');
  const point = { lat: Number(lat), lon: Number(lon) };
  const audioBase64 = file instanceof MockFile ? base64Of(file.bytes) : undefined;
  // The new note replaces the closest one as a whole, so saving a text without a file also drops
  // the earlier recording.
  pickupNotes.set({ list: [{ ...point, instruction, audioBase64 }, ...notesAround(point).others] });
  return done;
}

function deleteNote({ query }: MockRequest) {
  const { closest, others } = notesAround(pointIn(query));
  // The target arrives as a quoted JSON string, so the quotes are part of the comparison. With it
  // only the recording goes; otherwise the whole note does. If no note is near, the list keeps all
  // its notes.
  const keepsText = closest && query.get('target') === '"Audio"';
  pickupNotes.set({ list: keepsText ? [{ ...closest, audioBase64: undefined }, ...others] : others });
  return done;
}

export const pickupNoteRoutes = [
  createRoute('GET', '/pickupinstructions/closest', closestNote),
  createRoute('POST', '/pickupinstructions', saveNote),
  createRoute('DELETE', '/pickupinstructions', deleteNote),
];
