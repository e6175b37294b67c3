import { logEvent } from '@/app/analytics/log-event';
import { openByName } from '@/app/routes/open-by-name';
import { findScreen } from '@/app/routes/screen-registry';

const SAFETY_CATEGORY = {
  issueCategoryId: 'f01lail9-0hrg-elpj-skkm-2omgyhk3c2h0',
  label: '',
  category: 'Safety Related Issue',
};

/** The report is a chat with support, so it is offered where the app has that screen. */
export const canReportSafetyIssue = () => !!findScreen('reportIssueChatScreen');

export function reportSafetyIssue(rideId: string | undefined) {
  logEvent('VR_USER_REPORT_SAFETY_ISSUE_ACTIVATED');
  openByName({
    screen: 'reportIssueChatScreen',
    params: { category: SAFETY_CATEGORY, rideId, sosClicked: true },
  });
}
