import { logEvent } from '@/app/analytics/log-event';
import { openHelp } from '@/support/open-help';

const SAFETY_CATEGORY = {
  issueCategoryId: 'f01lail9-0hrg-elpj-skkm-2omgyhk3c2h0',
  label: '',
  category: 'Safety Related Issue',
};

export function reportSafetyIssue(rideId: string | undefined) {
  logEvent('VR_USER_REPORT_SAFETY_ISSUE_ACTIVATED');
  void openHelp({ from: 'safety', categoryWithoutBot: SAFETY_CATEGORY, rideId, sosClicked: true });
}
