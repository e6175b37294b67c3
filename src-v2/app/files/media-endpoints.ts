/*
 * Fetches a media file by its path, as text, and gives screens a hook for it.
 */
import { text } from '@/api/codec/scalars';
import { url } from '../http/address';
import { answer } from '../http/answer';
import { api } from '../http/api';

export const { useFilesMediaGetQuery } = api.injectEndpoints({
  endpoints: build => ({
    /** An uploaded file, in base64. */
    filesMediaGet: build.query<string, { filePath: string }>({
      // Behind the "?" `url` keeps slashes, but escapes "&".
      query: ({ filePath }) => ({ url: url`/files/media?filePath=${filePath}&`, method: 'GET' }),
      transformResponse: answer(text),
    }),
  }),
});
