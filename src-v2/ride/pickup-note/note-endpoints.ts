/*
 * Adds the requests for pickup notes to the app's shared API: reading the closest, saving one and
 * deleting its voice part. The query provides the tag that both mutations invalidate, so a note in
 * use is read again after a change. What is read is also copied into the rider's state. Saving
 * goes through `postNote` instead of the shared request path and therefore turns its errors into
 * results itself.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { params, url } from '@/app/http/address';
import { api } from '@/app/http/api';
import { logger } from '@/app/log/logger';
import { selectToken } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import type { LatLong } from '@/app/session/places';
import { store } from '@/app/store/store';
import { asCoordinate, messageOf, type NoteToSave, postNote } from './post-note';

/** The note that the rider has left nearest to a point. A voice note has a text too. */
export interface ClosestPickupInstruction {
  instruction?: string;
  audioBase64?: string;
}

/**
 * A text or recording that isn't a string becomes undefined, and other fields pass through
 * unchanged. The text ` Blue gate ` becomes `Blue gate`, and one of blanks becomes empty, which
 * the rows treat as no text.
 */
function readNote(answer: unknown): ClosestPickupInstruction {
  const { instruction, audioBase64, ...others } = fieldsOf(answer);
  return {
    ...others,
    instruction: typeof instruction === 'string' ? instruction.trim() : undefined,
    audioBase64: typeof audioBase64 === 'string' ? audioBase64 : undefined,
  };
}

/**
 * The backend keeps notes by position. There is no update: a new note takes the
 * place of the one at its point.
 */
export const pickupInstructionsApi = api.injectEndpoints({
  endpoints: build => ({
    pickupInstructionsClosestGet: build.query<ClosestPickupInstruction, Partial<LatLong>>({
      query: ({ lat, lon }) =>
        `/pickupinstructions/closest?${params({ lat: asCoordinate(lat), lon: asCoordinate(lon) })}`,
      transformResponse: readNote,
      providesTags: ['PickupInstructions'],
      async onQueryStarted(_, { queryFulfilled }) {
        try {
          // Rejects when the request fails; the rider's copy then stays as it was last read.
          const { data: payload } = await queryFulfilled;
          changeRider.setClosestPickupInstruction(payload);
        } catch (error) {
          logger.error('🚗 Failed to store closest pickup instruction:', error);
        }
      },
    }),
    pickupInstructionsPost: build.mutation<unknown, NoteToSave>({
      // Has to return `data` or `error` and not throw. The token is read from the store at the
      // moment of sending, and the error is reduced to its message because the result goes into
      // the store, which should hold only serializable values.
      async queryFn(note) {
        try {
          return { data: await postNote(note, selectToken(store.getState())) };
        } catch (error) {
          logger.error('🚗 Error in pickup instructions post:', error);
          return { error: { status: 'CUSTOM_ERROR', error: messageOf(error) } };
        }
      },
      invalidatesTags: ['PickupInstructions'],
    }),
    pickupInstructionsDelete: build.mutation<unknown, Partial<LatLong> & { target: 'Audio' }>({
      // The coordinates are written just as they are when a note is saved, so both name the same
      // point. The target goes out as JSON, thus with quotes around the word.
      query: ({ lat, lon, target }) => ({
        url: url`/pickupinstructions?lat=${asCoordinate(lat)}&lon=${asCoordinate(lon)}&target=${JSON.stringify(target)}`,
        method: 'DELETE',
      }),
      invalidatesTags: ['PickupInstructions'],
    }),
  }),
});

export const {
  usePickupInstructionsClosestGetQuery,
  usePickupInstructionsPostMutation,
  usePickupInstructionsDeleteMutation,
} = pickupInstructionsApi;
