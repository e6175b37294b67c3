/*
 * Decodes the issues that a rider has reported: the short entries of the list, one issue in full
 * with its chat, and the answers to a new report or a call. Follow-up messages and options use the
 * decoders of the support content, so they look the same here as in the tree of topics.
 */
import type { Value } from '../../codec/decoder';
import { each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { boolean, int, number, text } from '../../codec/scalars';
import { type ApiEnum, apiEnums } from '../../enums/api-enums';
import { decodeIssueOptionRes, decodeMessage } from './issue-options';

export type IssueStatus = ApiEnum<'IssueStatus'>;

const decodeChatDetail = record({
  actionText: optional(text),
  chatType: apiEnums.MessageType.decodeMessageType,
  /** The text, or the address of a picture or a recording. */
  content: optional(text),
  id: text,
  /** On the last one, what to ask the rider: "SATISFACTION_PROMPT". */
  label: optional(text),
  sender: apiEnums.Sender.decodeSender,
  timestamp: text,
  title: optional(text),
});
export type ChatDetail = Value<typeof decodeChatDetail>;

/**
 * Needs just the kind and the address, unlike the media files of an agent chat, which also need an
 * id and a creation time.
 */
const decodeMediaFile_ = record({ _type: apiEnums.FileType.decodeFileType, url: text });

/** An issue with what was said before an agent took over. */
export const decodeIssueInfoRes = record({
  assignee: optional(text),
  categoryId: optional(text),
  categoryLabel: optional(text),
  chats: each(decodeChatDetail),
  createdAt: text,
  description: text,
  issueReportId: text,
  issueReportShortId: optional(text),
  mediaFiles: each(decodeMediaFile_),
  option: optional(text),
  options: each(decodeIssueOptionRes),
  status: apiEnums.IssueStatus.decodeIssueStatus,
});
export type IssueInfoRes = Value<typeof decodeIssueInfoRes>;

/**
 * `issueReportId` is the id to rely on; the short one may be missing.
 */
export const decodeIssueReportRes = record({
  issueReportId: text,
  issueReportShortId: optional(text),
  messages: each(decodeMessage),
});
export type IssueReportRes = Value<typeof decodeIssueReportRes>;

/**
 * With every field optional, even an empty object is a valid ride info. Its presence therefore
 * doesn't mean that there is an address or a fare to show. The fare is a bare number without a
 * currency.
 */
const decodeRideInfo = record({
  pickupAddress: optional(text),
  dropAddress: optional(text),
  fare: optional(number),
  rideDate: optional(text),
  vehicleServiceTierType: optional(text),
});
export type RideInfo = Value<typeof decodeRideInfo>;

const decodeIssueReportListItem = record({
  assignee: optional(text),
  category: text,
  categoryId: optional(text),
  createdAt: text,
  deleted: optional(boolean),
  issueReportId: text,
  issueReportShortId: optional(text),
  personId: optional(text),
  rideId: optional(text),
  status: apiEnums.IssueStatus.decodeIssueStatus,
  ticketBookingId: optional(text),
  unreadForOperator: optional(int),
  rideInfo: optional(decodeRideInfo),
});
export type IssueReportListItem = Value<typeof decodeIssueReportListItem>;

/**
 * The issues are read with `each`, so a single entry without, say, its `createdAt` fails the whole
 * list.
 */
export const decodeIssueReportListRes = record({ issues: each(decodeIssueReportListItem) });
export type IssueReportListRes = Value<typeof decodeIssueReportListRes>;

export const decodeCallRes = record({ callId: text });
