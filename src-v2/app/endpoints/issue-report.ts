import { url } from '../http/address';
import { api } from '../http/api';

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
    /** Tells support of a problem. */
    issuePost: build.mutation<unknown, { language: string; body: object }>({
      query: ({ language, body }) => ({ url: url`/issue?language=${language}&`, method: 'POST', body }),
    }),
  }),
});
