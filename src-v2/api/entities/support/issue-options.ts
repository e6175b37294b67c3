import type { Value } from '../../codec/decoder';
import { each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { int, text, texts } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';

/** A text of the support content. */
export const decodeMessage = record({
  id: text,
  /** What the app does with it, such as "CREATE_TICKET". */
  label: text,
  mediaFileUrls: texts,
  message: text,
  messageAction: optional(text),
  messageTitle: optional(text),
  referenceCategoryId: optional(text),
  referenceOptionId: optional(text),
});
export type Message = Value<typeof decodeMessage>;

/** A file that the rider has to attach after choosing an option, and the most of its kind. */
const decodeMandatoryUploads = record({ fileType: apiEnums.FileType.decodeFileType, limit: int });
export type MandatoryUploads = Value<typeof decodeMandatoryUploads>;

export const decodeIssueOptionRes = record({
  issueOptionId: text,
  /** What the app does when it is chosen, such as "CALL_DRIVER". */
  label: text,
  mandatoryUploads: optional(each(decodeMandatoryUploads)),
  option: text,
});
export type IssueOptionRes = Value<typeof decodeIssueOptionRes>;

/** One step through the tree of support content. */
export const decodeIssueOptionListRes = record({
  messages: each(decodeMessage),
  options: each(decodeIssueOptionRes),
});
export type IssueOptionListRes = Value<typeof decodeIssueOptionListRes>;

export const decodeIssueStatusUpdateRes = record({ messages: each(decodeMessage) });
export type IssueStatusUpdateRes = Value<typeof decodeIssueStatusUpdateRes>;
