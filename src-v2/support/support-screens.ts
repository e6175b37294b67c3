/*
 * Declares the screens of support twice: as types, which say what parameters each one takes, and
 * as entries with the navigator, a loader and what is accepted from outside the app. Both lists
 * name the same screens and have to stay in step.
 */
import { optional, record } from '@/api/codec/record';
import { boolean, text } from '@/api/codec/scalars';
import { declareScreens } from '@/app/routes/declare-screens';
import type { IssueChatParams } from './open-help';
import type { IssueEntry } from './tickets/issue-entry';

/**
 * This merges into the shared `ScreenParams` instead of replacing it, which is what types
 * `navigate` and `ScreenProps` for these names.
 */
declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    /** The answers of one topic, by the id of its category. */
    metroIssueFaqScreen: { SelectedOption: string };
    businessIssueFaqScreen: { SelectedOption: string };
    activeTicketsScreen: undefined;
    /** `closedTicketIds` are shown until the fresh list has come. */
    recentChatsScreen: { closedTicketIds?: readonly IssueEntry[] } | undefined;
    recentChatDetailScreen: { rideId?: string; ticketId?: string };
    reportIssueChatScreen: IssueChatParams;
  }
}

const navigator = 'ProfileTab';

export const supportScreens = declareScreens({
  metroIssueFaqScreen: {
    navigator,
    // The import runs when `load` is called, so reading this list doesn't load the code of the
    // screens.
    load: async () => (await import('./faq/MetroIssueFaqFlow')).MetroIssueFaqFlow,
    outsideParams: record({ SelectedOption: text }),
  },
  businessIssueFaqScreen: {
    navigator,
    load: async () => (await import('./faq/BusinessIssueFaqFlow')).BusinessIssueFaqFlow,
    outsideParams: record({ SelectedOption: text }),
  },
  activeTicketsScreen: {
    navigator,
    load: async () => (await import('./tickets/ActiveTicketsFlow')).ActiveTicketsFlow,
  },
  recentChatsScreen: {
    navigator,
    // Despite its name, `closedTicketIds` holds whole entries handed over within the app, and no
    // codec is given for them here.
    load: async () => (await import('./tickets/KaptureRecentChatsFlow')).KaptureRecentChatsFlow,
    outsideParams: false,
  },
  recentChatDetailScreen: {
    navigator,
    load: async () => (await import('./tickets/RecentChatDetailFlow')).RecentChatDetailFlow,
    outsideParams: false,
  },
  reportIssueChatScreen: {
    navigator,
    load: async () => (await import('./chat/ReportIssueChatScreen')).ReportIssueChatScreen,
    // A tapped push can name an issue, but not report one: `autoSubmit` isn't taken from outside.
    outsideParams: record({
      issueReportId: optional(text),
      rideId: optional(text),
      sosClicked: optional(boolean),
    }),
  },
});
