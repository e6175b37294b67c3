import { optional, record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

export const issueMediaApi = api.injectEndpoints({
  endpoints: build => ({
    /** A file of an issue, in base64. */
    issueMediaGet: build.query({
      query: ({ filePath }: { filePath: string }) => url`/issue/media?filePath=${filePath}`,
      transformResponse: answer(text),
      keepUnusedDataFor: 0,
    }),
    /** Where a file lies that the bot has brought from elsewhere. */
    issueMediaDownloadLinkGet: build.query({
      query: ({ issueReportId, mediaFileId }: { issueReportId: string; mediaFileId: string }) =>
        url`/issue/media/downloadLink?issueReportId=${issueReportId}&mediaFileId=${mediaFileId}`,
      transformResponse: answer(record({ downloadUrl: optional(text) })),
      keepUnusedDataFor: 0,
    }),
  }),
});
