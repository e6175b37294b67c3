/*
 * Shows recent journeys as tiles in a sideways section, each with its title, its chain of
 * transport modes and, if known, its cost. A press doesn't repeat the old journey as it was: it
 * puts only the destination into the session and opens the journey details.
 */
import { View } from 'react-native';
import { goToJourneyDetails } from '@/app/routes/go-to-journey-details';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { ModeChain } from '@/transit/modes/ModeChain';
import { SidewaysSection } from '../content/section/SidewaysSection';
import { multimodalTexts as texts } from './multimodal-texts';
import type { RecentTransitEntry } from './recent-journeys';

/** Plans the way from where the rider is now. */
function travelAgain({ destination }: RecentTransitEntry) {
  // Has to come before the new stop is set, or stops left from an earlier search could stay in the
  // plan.
  dispatch(sessionActions.removeAllSearchedStops());
  dispatch(sessionActions.updateSelectedSearchedStop(destination));
  // Called last and without arguments, so the destination is handed over through the store alone.
  goToJourneyDetails();
}

/**
 * `index` only tells the tiles apart in tests and logged events.
 */
function RecentJourney({ entry, index }: { entry: RecentTransitEntry; index: number }) {
  const theme = useTheme();
  // An empty `cost` leaves out the price, while the chain of modes stays.
  const { title, journeyIncludes, cost } = entry;
  return (
    <Pressable
      testID={`recent-transit-inline-${index}`}
      eventName="recent-transit-inline"
      eventProps={{ index }}
      accessibilityRole="button"
      onPress={() => travelAgain(entry)}
      style={({ pressed }) =>
        theme.style(
          'w-[300px] p-4 gap-3 rounded-[20px] border border-line',
          pressed ? 'bg-fill' : 'bg-surface',
        )
      }
    >
      <View style={theme.style('flex-row items-center gap-2')}>
        <LineIcon name="clock" size={16} color={theme.muted} />
        <Text
          textWithoutTranslation={title}
          type="subhead-3"
          numberOfLines={1}
          style={theme.style('flex-1')}
        />
      </View>
      <View style={theme.style('flex-row items-center justify-between')}>
        <View style={theme.style('px-2.5 py-1.5 rounded-full bg-fill')}>
          <ModeChain types={journeyIncludes} size={14} color={theme.muted} />
        </View>
        {!!cost && <Text textWithoutTranslation={amountText(Number(cost))} type="callout-1" />}
      </View>
    </Pressable>
  );
}

/** Where the rider has lately gone by public transport. */
export function RecentTransitListInline({
  journeyIncludes,
}: {
  /**
   * Shown in the given order. Titles have to differ, as each is the React key of its tile.
   */
  journeyIncludes: readonly RecentTransitEntry[];
}) {
  // A rider without recent journeys sees no section at all, rather than a heading with nothing
  // under it.
  if (journeyIncludes.length === 0) return null;
  return (
    <SidewaysSection testID="recent-journeys" titleKey={texts.RecentJourneys}>
      {journeyIncludes.map((entry, index) => (
        <RecentJourney key={entry.title} entry={entry} index={index} />
      ))}
    </SidewaysSection>
  );
}
