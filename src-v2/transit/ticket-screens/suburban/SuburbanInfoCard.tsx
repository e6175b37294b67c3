/*
 * Draws the facts of a railway ticket and, apart from them, the button that opens the ticket
 * itself. The card lays out the data it is handed, while the button takes a leg and leaves the
 * opening and its busy state to useShowUTSTicket. Neither component uses the other.
 */
import { View } from 'react-native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { SubUrbanData } from '../../tickets/data/suburban-data';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { FactRow } from '../paper/FactRow';
import { useShowUTSTicket } from './use-show-uts-ticket';

/** What the railway prints on an unreserved ticket. */
export function SuburbanInfoCard({ data }: { data: SubUrbanData }) {
  const theme = useTheme();
  const t = useTranslate();
  // The order here is the order on screen. A fact with an empty value gets no row. The text key is
  // also the React key, so no two facts may share one.
  const facts = [
    [texts.UtsNumber, data.utsNumber],
    [texts.TrainTicketClass, data.trainClass],
    [texts.TrainTicketType, data.trainType],
    [texts.TrainTicketVia, data.viaRoute],
    [texts.TrainTicketBookedAt, data.time],
    [texts.TrainTicketMobile, data.phoneNumber],
  ] as const;
  return (
    <View testID="suburban-info" style={theme.style('gap-1.5')}>
      {facts.map(([key, value]) => !!value && <FactRow key={key} label={t(key)} value={value} />)}
      <Text textKey={texts.BegunWithinHours} args={[data.commencingHours]} type="body-4" tone="muted" />
    </View>
  );
}

export function RailwayTicketButton({ leg }: { leg: LegInfo }) {
  const theme = useTheme();
  const { isOpening, showTicket } = useShowUTSTicket(leg);
  return (
    <View style={theme.style('gap-2')}>
      <Button
        textKey={texts.ShowRailwayTicket}
        testID="show-railway-ticket"
        isLoading={isOpening}
        onPress={showTicket}
      />
      <Text
        textKey={texts.RailwayTicketIsInSdk}
        type="body-6"
        tone="muted"
        style={theme.style('text-center')}
      />
    </View>
  );
}
