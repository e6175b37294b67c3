/*
 * Lets the rider pick a support topic and report a problem, with the language sent in the address
 * of both calls.
 */
import { list } from '@/api/codec/lists';
import { record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { url } from '../http/address';
import { answer } from '../http/answer';
import { api } from '../http/api';

/**
 * Keys must match exactly, capitals included: "HINDI" gives "hi", but "Hindi" falls back to "en",
 * as does a language that isn't listed.
 */
const issueLanguages: Partial<Record<string, string>> = {
  HINDI: 'hi',
  KANNADA: 'kn',
  TAMIL: 'ta',
  MALAYALAM: 'ml',
  BENGALI: 'bn',
  FRENCH: 'fr',
  TELUGU: 'te',
  ODIA: 'or',
};

/** The language in which support answers. */
export const mapToIssueLanguage = (language: string | undefined) => issueLanguages[language ?? ''] ?? 'en';

export const issueReportApi = api.injectEndpoints({
  endpoints: build => ({
    /** The topics on which support can be asked. */
    issueCategoryGet: build.query({
      query: ({ language }: { language: string }) => url`/issue/category?language=${language}&`,
      transformResponse: answer(
        record({ categories: list(record({ issueCategoryId: text, label: text, category: text })) }),
      ),
    }),
    /** Tells support of a problem. */
    issuePost: build.mutation<unknown, { language: string; body: object }>({
      // The body is any object and is sent unchecked by type, and the answer stays unknown because
      // nothing decodes it.
      query: ({ language, body }) => ({ url: url`/issue?language=${language}&`, method: 'POST', body }),
    }),
  }),
});
