import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { heardAt } from '@/app/http/heard';
import { selectSearchId } from '@/app/rider/user-selectors';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, store } from '@/app/store/store';
import { OpeningText } from '@/design/accessibility/OpeningText';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { laterBookingTexts } from '../../lifecycle/booked/booking-texts';
import { leaveUnheard } from '../../lifecycle/driver-search/leave-unheard';
import { selectLookingForRides } from '../../lifecycle/driver-search/looking-for-rides-slice';
import { isSearchLongOver } from '../../lifecycle/driver-search/search-progress';
import { newsTexts } from '../../lifecycle/news/ride-news';
import { selectIsScheduled } from '../../search/time/use-schedule-ride';

const texts = defineTexts({
  NoConnectionToSearch: 'No connection. A driver may have accepted.',
  NoConnectionToBooking: 'No connection. Your ride may be booked.',
});

const wordsForNow = { checking: newsTexts.CheckingWhetherDriverAccepted, lost: texts.NoConnectionToSearch };
/** The driver of a ride for later may come on the day. */
const wordsForLater = { checking: laterBookingTexts.RideMayBeBooked, lost: texts.NoConnectionToBooking };

/** Who takes the phone out of a pocket has old news for a moment, on any line. */
const PATIENCE_MS = 5000;

/** Whether the rider has cancelled without an answer, and the backend has told nothing of the search since. */
function selectIsCancelUnheard(state: AppState) {
  const { isCancelling, cancelLostAt = 0 } = selectLookingForRides(state);
  return !isCancelling && cancelLostAt > (heardAt(`search ${selectSearchId(state)}`) ?? 0);
}

/**
 * Stands in place of all that is said of a search while the backend is silent:
 * nobody knows whether a driver comes.
 */
export function UnheardSearch() {
  const theme = useTheme();
  const isVisible = useIsVisible();
  const words = useAppSelector(selectIsScheduled) ? wordsForLater : wordsForNow;
  const isCancelUnheard = useAppSelector(selectIsCancelUnheard);
  const [isLost, setIsLost] = useState(false);
  useEffect(() => {
    if (!isVisible) return;
    const timer = setTimeout(() => {
      if (isSearchLongOver(selectSearchId(store.getState()))) leaveUnheard();
      else setIsLost(true);
    }, PATIENCE_MS);
    return () => {
      clearTimeout(timer);
      setIsLost(false);
    };
  }, [isVisible]);
  return (
    <View testID="unheard-search" aria-live="polite" style={theme.style('items-center gap-3 py-2')}>
      <ActivityIndicator color={theme.muted} />
      <OpeningText
        textKey={isCancelUnheard ? 'NotKnownWhetherItWentThrough' : isLost ? words.lost : words.checking}
        type="callout"
        accessibilityRole="header"
        level={1}
        style={theme.style('text-center')}
      />
    </View>
  );
}
