/*
 * Runs one chat with support by joining a core that holds the conversation, the rider's draft, a
 * talk with the bot and a talk with agents. What happens is sent to the core as events; the
 * effects handed to `run` mark messages read, file reports or go on to the bot. Until the
 * conversation has an `issueId`, a message goes to the bot or becomes a report, and from then on
 * it goes to the agents. `submit` and the step reports both end in `follow`, which ties the chat
 * to the new issue.
 */
import type { IssueOptionRes } from '@/api/entities/support/issue-options';
import { quietly } from '@/app/async/quietly';
import { answerOf } from '@/app/http/answer-of';
import { logger } from '@/app/log/logger';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectAppConfig } from '@/config/selectors';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { getTranslationString } from '@/i18n/translate';
import { orFind } from '@/payments/lost-answers/until-answered';
import { newId } from '@/platform/ids/new-id';
import { createBotTalk } from '../bot/bot-talk';
import { tovikOptionReply, tovikScreenshotReply, tovikTextReply } from '../bot/turn';
import {
  type CustomerRating,
  fetchIssueInfo,
  fetchIssueList,
  fetchOptionStep,
  reportIssue,
  resolveIssue,
  updateIssueStatus,
} from '../issues/issue-calls';
import { issueApi } from '../issues/issue-endpoints';
import { selectSupportLanguage } from '../issues/issue-language';
import { isActiveIssue } from '../issues/issue-status';
import type { IssueChatParams } from '../open-help';
import { supportTexts } from '../support-texts';
import { createAgentTalk } from './agent-talk';
import { asMediaFile } from './attachments';
import { createChatCore, hasBrokenOff } from './chat-core';
import type { IssueChatMessage } from './chat-entry';
import { issueChatTexts as texts } from './chat-texts';
import type { ConversationEffect } from './conversation';
import { createDraft, missingFileOf } from './draft';
import { botReport, describedReport, stepReport } from './report-bodies';

async function fetchTopics() {
  const request = { language: selectSupportLanguage(store.getState()), enableTovik: true };
  return answerOf(dispatch(issueApi.endpoints.issueCategoryGet.initiate(request)));
}

/**
 * Read from the store at each call, so a changed config counts from the next decision on.
 */
const hasBotSetting = () => selectAppConfig(store.getState()).flowConfig.tovikChatSupport.enabled;

/** What a chat is about: an issue, a topic, a ride or a ticket. */
export const subjectOf = ({ issueReportId, category, rideId, ticketId }: IssueChatParams) =>
  issueReportId ?? [category?.issueCategoryId, rideId, ticketId].join();

/** A chat with support, from its first question to its end. It lives as long as its screen. */
export function createIssueChat(params: IssueChatParams) {
  const { category, rideId, autoSubmit } = params;
  // `run` is hoisted, so the core can take it before `bot` exists. An effect that falls through to
  // `bot.run` before `createBotTalk` has returned would throw, as `bot` is a const.
  const core = createChatCore(params.issueReportId, run);
  const draft = createDraft(core, subjectOf(params));
  const bot = createBotTalk(core, params);
  const agents = createAgentTalk(core, draft);
  // Set when an open issue is found for the ride, and sent along with each later `infoCame`.
  let notice: string | undefined;

  /** A report goes on after the rider has left the chat. If it fails then, a toast says so. */
  const toldIfLeft = <T>(sent: Promise<T>) =>
    sent.catch(error => {
      // While the chat is open no toast is shown here. The error is thrown on in both cases, so
      // that the caller's attempt still counts as failed.
      if (!core.isOpen()) tellFailure(texts.FailedToSubmitIssue);
      throw error;
    });

  function run(effect: ConversationEffect) {
    const { issueId } = core.get().conversation;
    switch (effect.do) {
      case 'markRead':
        if (issueId)
          dispatch(issueApi.endpoints.issueIssueIdChatReadPost.initiate({ issueId, upTo: effect.upTo }));
        return;
      case 'reportStep': {
        // For the label END_FLOW `createTicket` is false and the report is sent on the side. For
        // AUTO_CREATE_TICKET it is true, and the answer's id makes this chat the new issue's.
        const body = stepReport(core.get().conversation, params, effect.label, effect.entries);
        // A report that nobody has to answer leaves the chat as it is, also when it fails.
        if (!body.createTicket) return void quietly('Auto-submit failed', () => reportIssue(body));
        void core.attempt(async () => {
          const { issueReportId, messages } = await toldIfLeft(reportIssue(body));
          return follow(issueReportId, false, messages[0]?.message);
        });
        return;
      }
      case 'reportBot':
        // No note and no files of its own: the report is made of what the conversation already
        // holds, the bot's screenshots included.
        void core.attempt(() => toldIfLeft(submit('', [])));
        return;
      default:
        bot.run(effect);
    }
  }

  let reading: Promise<void> = Promise.resolve();
  /** Always makes a new call, after the one that is under way: that one's answer may be out of date. */
  function loadInfo() {
    // The earlier failure is swallowed for the chain only, so that it can't keep this read from
    // running. Whoever awaited the earlier read still gets its error.
    reading = reading.catch(() => undefined).then(readInfo);
    return reading;
  }

  async function readInfo() {
    // The id is taken when this read's turn comes, not when it was asked for, so an issue reported
    // during the wait is found.
    const { issueId } = core.get().conversation;
    if (!issueId) return;
    const info = await fetchIssueInfo(issueId);
    core.send({ type: 'infoCame', info, readsTranscripts: hasBotSetting(), notice });
  }

  async function readStep(optionId?: string) {
    const { issueId, categoryId } = core.get().conversation;
    // The topic the chat was opened with wins over the one the conversation names. With neither
    // there are no steps to ask for.
    const topic = category?.issueCategoryId ?? categoryId;
    if (!topic) return;
    const from = { categoryId: topic, optionId, issueReportId: issueId, rideId };
    core.send({ type: 'stepped', answer: await fetchOptionStep(from) });
  }

  /** Without a topic the bot asks for one, or the rider simply writes. */
  async function startOpenChat() {
    // Both the config and the backend must allow the bot; the topics are not even fetched when the
    // config says no.
    if (!hasBotSetting() || !(await fetchTopics()).tovikEnabled)
      return core.send({
        type: 'directReportOffered',
        greeting: getTranslationString(texts.SupportGreeting),
      });
    // Without a ride the list stays empty. Comparing with an undefined `rideId` could otherwise
    // pick an open issue that has no ride either.
    const { issues } = rideId ? await fetchIssueList() : { issues: [] };
    const open = issues.find(issue => issue.rideId === rideId && isActiveIssue(issue));
    if (!open) return void bot.start();
    notice = getTranslationString(texts.TovikExistingOpenIssueReply);
    // Goes before `loadInfo`, which takes the issue's id from the conversation and does nothing
    // without one.
    core.send({ type: 'openIssueFound', issueId: open.issueReportId });
    return loadInfo();
  }

  /** Goes on with an issue that was just reported. */
  function follow(issueId: string, isFeedback: boolean, reply?: string) {
    // An empty reply counts as none, hence `||`: the rider then reads the standard text for
    // feedback or for a ticket.
    const message =
      reply || getTranslationString(isFeedback ? texts.FeedbackReply : texts.TovikCreateTicketReply);
    const closing = { id: `tovik:closing:${issueId}`, label: '', mediaFileUrls: [], message };
    core.send({ type: 'reported', issueId, isFeedback, reply: closing });
    // Whatever was to lead to a report is needed no more.
    core.set({ failed: [] });
    draft.belongTo(issueId);
    void quietly('The list of issues was not refreshed:', fetchIssueList);
    // Only a ticket is read back, and only after `reported` was sent, since the read needs the id
    // in the conversation.
    if (!isFeedback) void core.attempt(loadInfo);
  }

  /** Reports what the rider has said; `entry` is how it shows in the chat. */
  async function submit(note: string, fileIds: readonly string[], entry?: IssueChatMessage) {
    const { conversation } = core.get();
    const { turn, screenshotIds } = conversation.bot;
    // The topics serve to turn the bot's category name into an id. If they can't be fetched, the
    // report still goes out, with an empty list and so without a `categoryId`.
    const topics = turn && (await quietly('The topic was not found:', fetchTopics));
    const body = turn
      ? botReport(conversation, params, topics?.categories ?? [], note, [...screenshotIds, ...fileIds])
      : describedReport(conversation, params, note, fileIds);
    const { issueReportId } = await orFind(() => reportIssue(body));
    // Said only once the report got through: a failure above throws, and the message doesn't show
    // as sent. It comes before `follow`, which adds the closing reply.
    if (entry) core.send({ type: 'said', entry });
    follow(issueReportId, body.isFeedback === true);
  }

  const start = () =>
    core.attempt(() => {
      // The first case that applies decides: a known issue is loaded, a recording is reported, a
      // topic begins its steps, and anything else starts an open chat.
      if (core.get().conversation.issueId) return loadInfo();
      if (autoSubmit)
        return toldIfLeft(submit(autoSubmit.message, [autoSubmit.audioFileId], entryOfRecording(autoSubmit)));
      return category ? readStep() : startOpenChat();
    });

  const entryOfDraft = (): IssueChatMessage => {
    const { text, attachments } = core.get().draft;
    return {
      id: `own:${newId()}`,
      type: 'IssueOption',
      text: text.trim(),
      timestamp: new Date(serverNow()).toISOString(),
      mediaFiles: attachments.map(asMediaFile),
    };
  };

  function answerBot(fileIds: readonly string[]) {
    const { turn } = core.get().conversation.bot;
    if (!turn) return;
    const { text } = core.get().draft;
    const hasFiles = fileIds.length > 0;
    // The text and the entry are taken from the draft before it is cleared. With files the bot
    // gets a screenshot reply that carries the text too, otherwise a plain text reply.
    core.send({ type: 'said', entry: entryOfDraft(), screenshotIds: hasFiles ? fileIds : undefined });
    draft.clear();
    void bot.ask(hasFiles ? tovikScreenshotReply(turn, text, fileIds) : tovikTextReply(turn, text.trim()));
  }

  async function sendDraft() {
    // When the uploads don't all succeed, nothing is sent and the draft stays as it is.
    if (!(await draft.uploadMissing())) return;
    // Read after the uploads: the attachments have their file ids by now, and the conversation may
    // have moved on meanwhile.
    const { conversation, draft: own } = core.get();
    // Attachments without an id drop out: ids 'a', undefined and 'b' give ['a', 'b'].
    const fileIds = own.attachments.flatMap(({ fileId = [] }) => fileId);
    if (conversation.issueId) return agents.send(fileIds);
    // The bot gets the message only while it is its turn and the talk hasn't broken off. In any
    // other case without an issue, the draft becomes a report.
    if (conversation.bot.turn && conversation.bot.phase === 'bot' && !hasBrokenOff(core.get()))
      return answerBot(fileIds);
    // A recording that didn't get through by itself goes along.
    await submit(own.text, autoSubmit ? [autoSubmit.audioFileId, ...fileIds] : fileIds, entryOfDraft());
    // Reached only when the report got through; a failure leaves the text in the field.
    draft.clear();
  }

  // The core is opened at each `open()`, but the chat is started once, even if that first start
  // fails.
  let hasStarted = false;
  return {
    core,
    draft,
    agents,
    loadInfo,
    open() {
      core.open();
      if (!hasStarted) void start();
      hasStarted = true;
    },
    /** Sends what the rider has typed and attached. It stays in the field when it doesn't get through. */
    async send() {
      // There is no await between this check and setting `isSending`, so a second press can't slip
      // in between.
      if (core.get().isSending) return;
      const missing = missingFileOf(core.get());
      if (missing)
        return showToast(texts.PleaseAttach, { tone: 'danger', args: [getTranslationString(missing)] });
      core.set({ isSending: true });
      try {
        await sendDraft();
      } catch (error) {
        logger.warn('[Support] A message was not sent:', error);
        // With an issue it was a message that failed, without one a report.
        tellFailure(
          core.get().conversation.issueId ? texts.SupportMessageNotSent : texts.FailedToSubmitIssue,
        );
      } finally {
        core.set({ isSending: false });
      }
    },
    /** Says an option. True when the bot answers it; otherwise its label tells what is to be done. */
    choose(option: IssueOptionRes): boolean {
      // Taken before `chosen` is sent, so the checks and the reply rest on the turn the rider was
      // answering. The draft's text goes to the bot along with the option.
      const { conversation, draft: own } = core.get();
      const { turn, phase } = conversation.bot;
      core.send({ type: 'chosen', option });
      if (!turn || phase !== 'bot' || conversation.issueId) return false;
      void bot.ask(tovikOptionReply(turn, option.issueOptionId, own.text));
      draft.clear();
      return true;
    },
    readStep: (optionId: string) => core.attempt(() => readStep(optionId)),
    restart() {
      core.send({ type: 'botRestarted' });
      draft.clear();
      void bot.start();
    },
    /** Opens the issue again. The option that asked for it leads on to a next question. */
    async reopen(optionId?: string) {
      const { issueId = '' } = core.get().conversation;
      try {
        const { messages } = await updateIssueStatus(issueId, { status: 'REOPENED' });
        // The status changes in the chat only after the backend has accepted it.
        core.send({ type: 'statusChanged', status: 'REOPENED', messages });
        if (optionId) void core.attempt(() => readStep(optionId));
      } catch (error) {
        logger.warn('[Support] The issue was not reopened:', error);
        tellFailure(supportTexts.FailedToReopenIssue);
        // The chat can't tell from the error what state the issue is in, so it reads it again.
        void core.attempt(loadInfo);
      }
    },
    /** Closes the issue as solved. It rejects when that fails. */
    async closeWithAccept(rating?: CustomerRating) {
      const { issueId = '' } = core.get().conversation;
      const { messages } = await resolveIssue(issueId, rating);
      core.send({ type: 'statusChanged', status: 'CLOSED', messages });
      // The issue is closed by now, so a failure to read it again must not make the whole call
      // reject.
      void quietly('The closed issue was not read:', loadInfo);
    },
    close() {
      bot.close();
      draft.forgetRecordings();
      core.close();
    },
  };
}

function entryOfRecording({
  message,
  audioFileId,
  audioFilePath,
}: NonNullable<IssueChatParams['autoSubmit']>) {
  // The recording already has its file id, which serves as the entry's id too: the same recording
  // gives the same id each time, unlike a draft's `newId()`.
  const file = { _type: 'Audio', id: audioFileId, url: audioFilePath, fileId: audioFileId } as const;
  return {
    id: `own:${audioFileId}`,
    type: 'IssueOption',
    text: message,
    timestamp: new Date(serverNow()).toISOString(),
    mediaFiles: [file],
  } as const;
}
