/*
 * Draws a row in which the rider can ask for a closer driver, and tells how that search goes. A
 * press sends the request; its success puts the booking and the start time into the store. From
 * these two and from when the booking was last heard of, the phase is worked out anew as time
 * passes, and the phase picks the row.
 */
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { heardAt, isNews } from '@/app/http/heard';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { LineIcon } from '@/design/icons/LineIcon';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { useTheme } from '@/design/theme/theme';
import { showToast } from '@/design/toast/show-toast';
import { defineTexts } from '@/i18n/define-texts';
import { betterDriverActions } from '../../lifecycle/updates/better-driver-slice';
import { useCanChange } from '../../shared/changes/change-rules';
import { isEndUnheardAt } from '../../stage/stage-table';
import { useRideStatus } from '../../stage/use-ride-status';
import { changeApi } from '../changes/change-endpoints';
import { answerInTime, failureTextOf } from '../changes/change-trip';
import { OfferRow } from '../screen/OfferRow';

const texts = defineTexts({
  FindCloserDriver: 'Find a closer driver',
  FindCloserDriverHint: 'You keep this driver unless we find one',
  FindingCloserDriver: 'Looking for a closer driver…',
  NoCloserDriver: 'No closer driver was found',
  CloserDriverNotKnown: 'We can’t tell yet whether a closer driver was found',
  NoCloserDriverHint: 'Your driver is still on the way',
  SearchCloserDriver: 'Search',
});

/** How long a search counts as running, since the backend doesn't tell when it gives up. */
const SEARCH_MS = 30_000;
/** By then the ride has been asked about once more, if there is a connection. */
const PATIENCE_MS = 10_000;

/** Offers to look for a better driver while this one is still coming. */
export function BetterDriverSearchButton({ bookingId }: { bookingId: string }) {
  const theme = useTheme();
  // Read on its own line, since behind the && below the hook would be skipped in some renders.
  const canChange = useCanChange(bookingId, 'driver');
  // The morning after, nobody keeps this driver.
  const isOffered = !isEndUnheardAt(useRideStatus(bookingId)) && canChange;
  // The store holds one search, which may belong to another booking.
  const search = useAppSelector(state => state.betterDriver.search);
  const { isRunning, run } = useOneAtATime();
  const phase = useEachSecond(() => {
    // Without a search, or with that of another booking, the row makes its plain offer.
    if (search?.bookingId !== bookingId) return 'offered';
    const subject = `booking ${bookingId}` as const;
    const end = search.startedAt + SEARCH_MS;
    // Only word of the booking from after the end counts. What was heard during the search can't
    // tell how it ended.
    const isAnswered = (heardAt(subject) ?? 0) >= end;
    // With a start at 0 s the end is at 30 s. Was the booking heard of at 31 s, the search is
    // over; was it last heard of at 28 s, the row goes on searching until 40 s and then shows
    // notKnown.
    if (serverNow() < (isAnswered ? end : end + PATIENCE_MS)) return 'searching';
    // Another driver, with another plate and code, may be on the way.
    if (!isAnswered) return 'notKnown';
    // Once that word is no longer news, the row goes back to the plain offer.
    return isNews(subject) ? 'inVain' : 'offered';
  });
  const [sendSearch] = changeApi.useRideBookingRideBookingIdBetterDriverSearchPostMutation();
  // The time starts with the answer, not with the press. A failed request leaves the store as it
  // was, so the rider sees a toast and can try again.
  const askForBetterDriver = () =>
    answerInTime(sendSearch({ rideBookingId: bookingId })).then(
      () => void dispatch(betterDriverActions.searchStarted({ bookingId, startedAt: serverNow() })),
      error => showToast({ text: failureTextOf(error) }, { tone: 'danger' }),
    );

  if (!isOffered) return null;
  // isRunning covers the request itself, phase the time after it.
  if (isRunning || phase === 'searching') {
    return (
      <OfferRow
        testID="better-driver-searching"
        icon={<ActivityIndicator color={theme.text} aria-hidden />}
        titleKey={texts.FindingCloserDriver}
        hintKey={texts.FindCloserDriverHint}
      />
    );
  }
  if (phase === 'notKnown')
    return (
      <OfferRow
        testID="better-driver-not-known"
        icon={<LineIcon name="refresh" size={20} />}
        titleKey={texts.CloserDriverNotKnown}
      />
    );
  return (
    <OfferRow
      icon={<LineIcon name="refresh" size={20} />}
      titleKey={phase === 'inVain' ? texts.NoCloserDriver : texts.FindCloserDriver}
      hintKey={phase === 'inVain' ? texts.NoCloserDriverHint : texts.FindCloserDriverHint}
      action={{
        testID: 'better-driver-search',
        textKey: texts.SearchCloserDriver,
        onPress: () => run(askForBetterDriver),
      }}
    />
  );
}
