import { View } from 'react-native';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import type { PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { useEachSecond } from '@/app/time/each-second';
import { trustedNow } from '@/app/time/trusted-time';
import { selectTabs } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { sortLegs } from '@/transit/legs/connected-legs';
import { legEnds } from '@/transit/legs/leg-ends';
import { ModeTile } from '@/transit/modes/ModeIcon';
import { mapModeToTransitType, type TransitType } from '@/transit/modes/modes';
import { useStoredPasses } from '@/transit/passes/data/pass-cache';
import { passAsOf } from '@/transit/passes/data/pass-rules';
import { transitLegsOf } from '@/transit/tickets/data/leg-extras';
import { useOfflineTickets } from '@/transit/tickets/offline-tickets';
import { getTicketStatus, isTicketGood } from '@/transit/tickets/ticket-status';
import { heldTexts as texts } from './held-texts';

/** The tickets' own screen has the others. */
const MOST_TICKETS = 2;

interface HeldRowProps {
  type: TransitType;
  textKey: TextKey;
  detail: string;
  id: string;
  onPress(): void;
}

function HeldRow({ type, textKey, detail, id, onPress }: HeldRowProps) {
  const theme = useTheme();
  return (
    <Pressable
      testID={id}
      eventName="home-held-ticket"
      accessibilityRole="button"
      onPress={onPress}
      style={theme.style(
        'min-h-16 flex-row items-center gap-3 px-4 py-3 rounded-2xl border border-line bg-surface',
      )}
    >
      <ModeTile type={type} />
      <View style={theme.style('flex-1')}>
        <Text textKey={textKey} type="callout-2" />
        <Text textWithoutTranslation={detail} type="body-4" tone="muted" numberOfLines={1} />
      </View>
      <LineIcon name="chevron-right" size={20} />
    </Pressable>
  );
}

function TicketRow({ journey }: { journey: JourneyInfoResp }) {
  const { journeyId, legs } = journey;
  const isGood = useEachSecond(() => isTicketGood(getTicketStatus(journey)));
  if (!isGood) return null;
  const rides = transitLegsOf(sortLegs(legs));
  const ends = [legEnds(rides[0]).origin?.stop?.name, legEnds(rides.at(-1)).destination?.stop?.name];
  return (
    <HeldRow
      type={mapModeToTransitType(rides[0]?.travelMode ?? 'Bus')}
      textKey={texts.YourTicket}
      detail={ends.filter(Boolean).join(' → ')}
      id={`held-ticket-${journeyId}`}
      onPress={() => navigate('ticketsTab_homeScreen', { journeyId })}
    />
  );
}

const isHeld = (pass: PurchasedPassAPIEntity) =>
  ['Active', 'PreBooked', 'PhotoPending'].includes(passAsOf(pass, trustedNow()).status);

/** The rider's tickets and passes, where the tab bar doesn't lead to them. */
export function HeldTickets() {
  const theme = useTheme();
  const tabs = useAppSelector(selectTabs);
  const { cachedJourneys } = useOfflineTickets();
  const passes = useStoredPasses()?.data ?? [];
  const tickets = tabs.includes('TicketsTab') ? [] : cachedJourneys.slice(0, MOST_TICKETS);
  const pass = tabs.includes('PassesTab') ? undefined : passes.find(isHeld);
  if (tickets.length === 0 && !pass) return null;
  return (
    <View testID="held-tickets" style={theme.style('gap-3 px-5 pb-4')}>
      {tickets.map(journey => (
        <TicketRow key={journey.journeyId} journey={journey} />
      ))}
      {pass && (
        <HeldRow
          type="bus"
          textKey={texts.YourPass}
          detail={pass.passEntity.passDetails.name ?? pass.passEntity.passType.title}
          id="held-pass"
          onPress={() => navigate('passesTab_homeScreen')}
        />
      )}
    </View>
  );
}
