import type { ApiEnum } from '@/api/enums/api-enums';

/** What support is told. */
export interface IssueReportReq {
  /** How the conversation ended: "CREATE_TICKET", "CLOSED" … */
  botLabel?: string;
  categoryId?: string;
  categoryName?: string;
  subCategoryName?: string;
  /** What the rider has read and chosen before. */
  chats?: readonly { chatId: string; chatType: ApiEnum<'ChatType'>; timestamp: string }[];
  /** False for a report that nobody has to answer. */
  createTicket: boolean;
  isFeedback?: boolean;
  description: string;
  /** The ids of uploaded files. */
  mediaFiles: readonly string[];
  optionId?: string;
  rideId?: string;
  ticketBookingId?: string;
}
