import { logEvent } from '@/app/analytics/log-event';
import { store } from '@/app/store/store';
import { selectAllBooking } from '@/booking/store/booking-selectors';
import { openHelp } from '@/support/open-help';
import { safetyTexts } from './safety-texts';

const SAFETY_CATEGORY = {
  issueCategoryId: 'f01lail9-0hrg-elpj-skkm-2omgyhk3c2h0',
  label: '',
  category: 'Safety Related Issue',
};

/** The CRM knows rides by their short ids. */
function shortIdOf(rideId: string | undefined) {
  const rides = Object.values(selectAllBooking(store.getState())).flatMap(
    booking => booking?.bookingDetails?.rideList ?? [],
  );
  return rideId ? rides.find(({ id }) => id === rideId)?.shortRideId : undefined;
}

/** Leads to support, who learn that the rider came from the safety screens. */
export function reportSafetyIssue(rideId: string | undefined) {
  logEvent('VR_USER_REPORT_SAFETY_ISSUE_ACTIVATED');
  void openHelp({
    from: 'safety',
    categoryWithoutBot: SAFETY_CATEGORY,
    rideId,
    shortRideId: shortIdOf(rideId),
    sosClicked: true,
    button: safetyTexts.ReportSafetyIssue,
  });
}
