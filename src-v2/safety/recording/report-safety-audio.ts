/*
 * Turns a recording into a support issue: it finds the configured category, uploads the file, then
 * either opens the chat that submits the report or submits it here. Failures are thrown, and
 * `shareRecordedAudio` catches them and keeps the recording for another try. The lead and the
 * rider are noted before the first await, since both may have changed by the time the upload is
 * done.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { uploadFile } from '@/app/files/upload-file';
import { answerOf } from '@/app/http/answer-of';
import { logger } from '@/app/log/logger';
import { watchRider } from '@/app/rider/watch-rider';
import { navigate } from '@/app/routes/navigate';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { beginLead, offer } from '@/design/toast/begin-lead';
import { selectLanguage } from '@/i18n/effective-language';
import { getTranslationString } from '@/i18n/translate';
import { orFind } from '@/payments/lost-answers/until-answered';
import type { LocalFile } from '@/platform/files/local-file';
import { freshConversation } from '@/support/chat/conversation';
import { describedReport } from '@/support/chat/report-bodies';
import { reportIssue } from '@/support/issues/issue-calls';
import { issueApi } from '@/support/issues/issue-endpoints';
import { mapToIssueLanguage } from '@/support/issues/issue-language';
import { recordingTexts } from './recording-texts';

/**
 * Hands a recording to support as an issue, without raising an SOS: their chat
 * opens with it as the first message. Who has turned to something else meanwhile is only offered that chat, and
 * the recording is reported at once.
 */
export async function reportSafetyAudioIssue(file: LocalFile, rideId: string | undefined) {
  const lead = beginLead();
  const isSameRider = watchRider();
  const state = store.getState();
  const label = selectAppConfig(state).sosConfig.safetyCentreConfig.audioIssueCategoryLabel;
  const language = mapToIssueLanguage(selectLanguage(state));
  // Asks for the categories afresh instead of taking cached ones. This comes before the upload, so
  // that no file is sent up when its category is missing.
  const { categories } = await answerOf(
    dispatch(issueApi.endpoints.issueCategoryGet.initiate({ language }, { forceRefetch: true })),
  );
  // The label comes from the app config and has to match exactly.
  const category = categories.find(one => one.label === label);
  if (!category) {
    logger.error('Safety audio: no issue category labelled', label);
    throw new Error('There is no category for the recording');
  }
  const { fileId } = fieldsOf(
    await uploadFile({ path: '/issue/upload', file, fields: { fileType: 'Audio' } }),
  );
  // The answer isn't typed, and a report without this id would reach support with no audio.
  if (typeof fileId !== 'string') throw new Error('The upload got no id');
  // The id is for the report. The path points to the file on the phone, which therefore has to
  // outlast this call.
  const autoSubmit = {
    message: getTranslationString(recordingTexts.SafetyAudioRecordedFromSafetyCentre),
    audioFileId: fileId,
    audioFilePath: file.uri,
  };
  const { issueCategoryId, category: name } = category;
  const topic = { issueCategoryId, label, category: name };
  // The chat submits `autoSubmit` itself when it opens this way.
  const isLed = lead(() => navigate('reportIssueChatScreen', { category: topic, rideId, autoSubmit }));
  // After a successful lead, reporting here as well would create a second issue. If another rider
  // is signed in by now, the report would go out in their name.
  if (isLed || !isSameRider()) return;
  const report = describedReport(freshConversation(), { category: topic, rideId }, autoSubmit.message, [
    fileId,
  ]);
  const { issueReportId } = await orFind(() => reportIssue(report));
  // The issue exists already, so the chat opens by its id and without `autoSubmit`.
  offer(
    () => navigate('reportIssueChatScreen', { issueReportId, rideId }),
    recordingTexts.FileUploadedSuccessfully,
  );
}
