/*
 * Turns a rider's complaint from a ride banner into an issue for support. The endpoint picks a
 * fixed preset, the operating city and the remote config decide whether a ticket is opened, and
 * the finished body goes to a call that copes with being offline. Nothing is awaited or returned,
 * so the banners can move on at once, and a failure ends up in the log.
 */
import { handleApiCallWithOfflineFallback } from '@/app/http/connection/offline-fallback';
import { logger } from '@/app/log/logger';
import { store } from '@/app/store/store';
import { configManager } from '@/config/remote/config-manager';
import { isTicketCreationEnabledForCity } from '@/config/ride-banner-rules';
import { selectLanguage } from '@/i18n/effective-language';
import { mapToIssueLanguage } from '@/support/issues/issue-language';
import { APIEndpoint } from './banner-configs';

/** Where each report stands in support's tree of issues. */
const presets = {
  [APIEndpoint.ReportAcIssue]: {
    categoryId: '227b8d4c-16af-4b62-b52c-cae0e6eb5123',
    optionId: '45cd11ea-a151-4928-816c-6bcf03065123',
    description: 'I have an AC related Issue in my ride',
    chatIds: ['45cd11ea-a151-4928-816c-6bcf03065123', '99512bc1-f42d-43df-91ab-627c9dc1c123'],
    ticketRule: 'acPreferenceTicketCreation',
  },
  [APIEndpoint.ReportExtraFare]: {
    categoryId: '96d764e5-af9a-8b9e-cbe9-e09e4dd048db',
    optionId: '4bd378ff-f1c6-6567-abec-684017eaa247',
    description: 'Did your driver\ndemand extra fare?',
    chatIds: ['51e9c818-8d94-4a9b-899e-a7aad125c5aa', 'b0107b30-455d-4218-a38b-b81f35776274'],
    ticketRule: 'extraFareTicketCreation',
  },
} as const;

/** Files a banner's report. One that doesn't get through waits for a connection. */
export function executeBannerApi(endpoint: APIEndpoint, rideId: string) {
  const state = store.getState();
  // `chatIds` and `ticketRule` are split off because they steer the code below. The category,
  // option and description that remain are spread into the body unchanged.
  const { chatIds, ticketRule, ...preset } = presets[endpoint];
  const createTicket = isTicketCreationEnabledForCity(
    state.session.operatingCity,
    ticketRule,
    configManager.getBannerPopupsConfig(),
  );
  // Taken once, so both chat entries carry the same moment: that of the report, not of a later
  // sending.
  const timestamp = new Date().toISOString();
  // `isFeedback` is true exactly when no ticket is opened. Otherwise it is undefined, and JSON
  // leaves such a key out.
  const body = {
    ...preset,
    rideId,
    mediaFiles: [],
    createTicket,
    isFeedback: createTicket ? undefined : true,
    chats: [
      { chatType: 'IssueOption', chatId: chatIds[0], timestamp },
      { chatType: 'IssueMessage', chatId: chatIds[1], timestamp },
    ],
  };
  void handleApiCallWithOfflineFallback({
    endpoint: 'issuePost',
    mutationConfig: { language: mapToIssueLanguage(selectLanguage(state)), body },
    onFailure: error => logger.warn('[Banner] Issue report failed:', error),
  });
}
