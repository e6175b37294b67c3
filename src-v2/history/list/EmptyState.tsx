/*
 * Turns the state of the rides screen into the props of a single StateView. The cases are tried in
 * a fixed order and the first match wins: an export that found nothing, a help screen, set
 * filters, and last a rider without rides.
 */
import { navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { StateView, type StateViewProps } from '@/design/screen/StateView';
import { isAirportIssueCategory } from '../entries/issue-rides';
import { historyTexts as texts } from '../history-texts';

type EmptyStateProps = ScreenProps<'myRidesScreen'> & {
  exportFoundNothing: boolean;
  isFiltered: boolean;
  onChangeFilters(): void;
};

function reasonOf({
  exportFoundNothing,
  isHelpAndSupportScreen,
  issueCategory,
  isFiltered,
  onChangeFilters,
}: EmptyStateProps): StateViewProps {
  // Tested first because the list itself may hold rides here: MyRides shows this state in place of
  // the list, whatever its entries.
  if (exportFoundNothing) {
    return {
      icon: 'search',
      titleKey: texts.NoInvoicesFound,
      descriptionKey: texts.LooksLikeNoRidesForFiltersTryChangingFilters,
      action: {
        textKey: texts.ChangeFilters,
        testID: 'export_invoice_change_filters_button',
        onPress: onChangeFilters,
      },
    };
  }
  if (isHelpAndSupportScreen) {
    if (isAirportIssueCategory(issueCategory))
      return { icon: 'plane', titleKey: texts.NoAirportRidesAvailable };
    // No icon is returned, so the clock that EmptyState sets before spreading these props stays.
    return {
      titleKey: issueCategory
        ? texts.NoRecentRidesAvailableForThisIssue
        : texts.YouHaveNotTakenAnyRideInTheLast24Hours,
    };
  }
  if (isFiltered) return { icon: 'search', titleKey: texts.NoRidesFoundForSelectedFilters };
  return {
    titleKey: texts.noRideHistoryAvailable,
    descriptionKey: texts.youHaveNotTakenAnyRideYet,
    action: {
      textKey: texts.bookYourFirstRideNow,
      testID: 'My_Rides_No_ride_found_button',
      // Leads out of the history to the home screen.
      onPress: () => navigate('homeTab_homeScreen'),
    },
  };
}

/** Says why the rides list shows nothing. */
export const EmptyState = (props: EmptyStateProps) => (
  <StateView testID="state-empty" icon="clock" {...reasonOf(props)} />
);
