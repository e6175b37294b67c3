/*
 * Finds a topic by its label among the categories of support and opens its questions. A missing
 * topic and a failed request both end at the home of help, so the rider lands somewhere either
 * way.
 */
import { answerOf } from '@/app/http/answer-of';
import { logger } from '@/app/log/logger';
import { navigate } from '@/app/routes/navigate';
import { dispatch, store } from '@/app/store/store';
import { beginLead } from '@/design/toast/begin-lead';
import { issueApi } from '../issues/issue-endpoints';
import { selectSupportLanguage } from '../issues/issue-language';
import { openHelpHome } from '../open-help';

/**
 * Opens the questions about a subject, by the label of their topic; the home of help where there are none.
 */
export async function openQuestionsAbout(label: string) {
  const lead = beginLead();
  const language = selectSupportLanguage(store.getState());
  try {
    const { categories } = await answerOf(
      dispatch(issueApi.endpoints.issueCategoryGet.initiate({ language })),
    );
    // The comparison is exact, including case.
    const category = categories.find(one => one.label === label);
    if (category) {
      const { issueCategoryId: SelectedOption } = category;
      // Returning here keeps the fallback at the end from also running.
      return void lead(() => navigate('metroIssueFaqScreen', { SelectedOption }), 'Help');
    }
    // The labels that did arrive are logged, which shows whether a topic was renamed or is absent.
    logger.warn(
      `${label} not found in issue categories. Labels:`,
      categories.map(one => one.label).join(', '),
    );
  } catch (error) {
    logger.warn(`Error in getting the questions about ${label}:`, error);
  }
  lead(openHelpHome, 'Help');
}
