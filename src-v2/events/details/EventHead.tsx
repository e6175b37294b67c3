/*
 * Draws the top of a place's page: the banner with its buttons, then the name, the date line, the
 * gate time and a chip for the opening state. The place itself is there from the start, while the
 * opening days may arrive later, so whatever rests on them stays out until then. The chip's state
 * comes from openStateOf and picks its words and colours from a table.
 */
import { View } from 'react-native';
import type { TicketPlace } from '@/api/entities/transit/ticket-places';
import { useAppSelector } from '@/app/store/hooks';
import { useEachSecond } from '@/app/time/use-each-second';
import { selectAppConfig } from '@/config/selectors';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { metadataOf, translated } from '../catalogue/card-lines';
import { eventsTexts as texts } from '../events-texts';
import { MyTicketsButton } from '../MyTicketsButton';
import type { OpenDays } from '../time/open-days';
import { openStateOf } from '../time/open-state';
import { convertUTCToISTAnd12HourFormat, formatDateToReadable, formatDay } from '../time/visit-time';

interface EventBannerProps {
  event: TicketPlace;
  onBack(): void;
  onMyTickets(): void;
}

export function EventBanner({ event, onBack, onMyTickets }: EventBannerProps) {
  const theme = useTheme();
  const t = useTranslate();
  // The app's config decides whether the banner offers the button to the rider's tickets. The back
  // button doesn't depend on it.
  const { showAllTicketButton } = useAppSelector(selectAppConfig).screenConfig.eventScreenConfig;
  return (
    <View style={theme.style('mx-4 rounded-3xl overflow-hidden')}>
      <Image
        image={event.iconUrl}
        resizeMode="cover"
        accessibilityLabel={t(texts.BannerImageLabel)}
        style={{ width: '100%', aspectRatio: 16 / 9 }}
      />
      <View style={theme.style('absolute top-3 left-3 right-3 flex-row justify-between')}>
        <RoundButton
          testID="header-back"
          eventName="a5d4c403-cfd5-484e-a2e7-917d40327025"
          ground="surface"
          accessibilityLabel={t('Back')}
          onPress={onBack}
        >
          <LineIcon name="arrow-left" size={22} />
        </RoundButton>
        {showAllTicketButton && <MyTicketsButton onPress={onMyTickets} />}
      </View>
    </View>
  );
}

interface OfEvent {
  event: TicketPlace;
  /** Missing while the closed days load. */
  openDays?: OpenDays;
}

export function TitleWithDate({ event, openDays }: OfEvent) {
  const theme = useTheme();
  // Undefined while the days load and also when no operational date is left.
  const from = openDays?.operationalDate && formatDay(openDays.operationalDate, 'D MMMM');
  // With an operational date of 5 March the arguments are "5 March" and the translated word for
  // onwards. Without a date the empty object adds no text to the line, though the calendar icon
  // stays. Only recurring events use this; others show their start date.
  const recurringLine = from
    ? { textKey: texts.DateDashOnwards, args: [from, translated(texts.Onwards)] }
    : {};
  // Shown as it stands in the metadata, with no conversion of the time. AboutAndFacts leaves this
  // entry out so that it doesn't appear twice.
  const gateOpenTime = metadataOf(event, 'gateOpenTime');
  return (
    <View style={theme.style('items-start gap-2')}>
      <Text textWithoutTranslation={event.name} type="title" accessibilityRole="header" />
      <View style={theme.style('flex-row items-center gap-2')}>
        <LineIcon name="calendar" size={18} color={theme.muted} />
        <Text
          {...(event.isRecurring ? recurringLine : formatDateToReadable(event.startDate))}
          type="body-2"
          tone="muted"
        />
      </View>
      {!!gateOpenTime && (
        <Text textKey={texts.GatesOpenAtTime} args={[gateOpenTime]} type="body-2" tone="muted" />
      )}
      <OpenStateChip event={event} openDays={openDays} />
    </View>
  );
}

/**
 * The keys must match the states that openStateOf returns, as the chip looks its entry up by
 * state. The ground becomes the end of a "bg-" style name, so it has to be a colour the theme
 * knows; successSoft gives "bg-successSoft". The const assertion keeps the tones as literals
 * instead of plain strings.
 */
const chips = {
  OpenNow: { textKey: texts.OpenNow, ground: 'successSoft', tone: 'success' },
  ClosingSoon: { textKey: texts.ClosingSoon, ground: 'warningSoft', tone: 'warning' },
  Closed: { textKey: texts.EventClosed, ground: 'dangerSoft', tone: 'danger' },
  ComingSoon: { textKey: texts.EventComingSoon, ground: 'infoSoft', tone: 'text' },
  ComingSoonAt: { textKey: texts.ComingSoonAt, ground: 'infoSoft', tone: 'text' },
} as const;

function OpenStateChip({ event, openDays }: OfEvent) {
  const theme = useTheme();
  // Worked out inside useEachSecond, so the chip can move from one state to the next while the
  // page stays open. It yields undefined until the opening days are there.
  const state = useEachSecond(() => openDays && openStateOf(event, openDays.operationalDate));
  // No chip is better than a wrong one while the state isn't known. The hooks above must still run
  // before this return.
  if (!state) return null;
  const { textKey, ground, tone } = chips[state];
  // The opening time is passed along with every state, not just with ComingSoonAt.
  return (
    <View testID={`open-state-${state}`} style={theme.style(`px-3 py-1 rounded-full bg-${ground}`)}>
      <Text
        textKey={textKey}
        args={[translated(texts.Opensat), convertUTCToISTAnd12HourFormat(event.openTimings)]}
        type="body-5"
        tone={tone}
      />
    </View>
  );
}
