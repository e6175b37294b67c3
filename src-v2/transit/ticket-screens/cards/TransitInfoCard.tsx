/*
 * Lays out one leg of a ticket from top to bottom: a header with mode, kind and fare, the chain of
 * stops, then times and bus details as far as they apply. The card is a union told apart by its
 * mode, and the parts narrow it to a bus or a rail card before they read fields that only one of
 * them has. Whether a bus has a fleet number yet decides much of the lower half, which shrinks
 * once the ticket is activated.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { ModeTile } from '../../modes/ModeIcon';
import { MODES, typeOfVehicle, type VehicleType } from '../../modes/modes';
import { TransitCost } from '../../modes/TransitCost';
import { removeWordBuses } from '../../modes/tier-names';
import type { TransitInfoCardProps } from '../../tickets/data/card-props';
import { getTransitMetaInfoLabel } from '../../tickets/data/tier-labels';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { BusTier } from './BusTier';
import { Figure, PlaceCard } from './PlaceCard';

/**
 * A mode that typeOfVehicle has no type for is treated as a bus, so the lookups in MODES always
 * have a key.
 */
export const typeOfCard = ({ mode }: { mode: VehicleType }) => typeOfVehicle(mode) ?? 'bus';

/** The mode or the bus's number, the kind of ride, and the fare. */
export function TransitInfoCardHeader({ card }: { card: TransitInfoCardProps }) {
  const theme = useTheme();
  const t = useTranslate();
  const { busNo, transitMetaInfoDisplayName: kind, transitCost } = card;
  const type = typeOfCard(card);
  // A mode with a name of its own is headed by that name, translated; the others are headed by the
  // card's busNo in capitals.
  const { nameOnTicket } = MODES[type];
  return (
    <View style={theme.style('flex-row items-center gap-2.5')}>
      <ModeTile type={type} size={28} />
      <Text
        textWithoutTranslation={nameOnTicket ? t(nameOnTicket) : busNo.toUpperCase()}
        type="callout"
        numberOfLines={1}
        style={theme.style('flex-1')}
      >
        <Text
          textWithoutTranslation={`  |  ${getTransitMetaInfoLabel(removeWordBuses(kind)).replace('_', ' ')}`}
          type="body"
          tone="muted"
        />
      </Text>
      <TransitCost cost={transitCost} type="subhead-700" />
    </View>
  );
}

const Advice = ({ textKey, args }: { textKey?: TextKey; args?: readonly TranslationArg[] }) => (
  <Text textKey={textKey} args={args} type="body-4" tone="muted" numberOfLines={2} />
);

function Stops({ card }: { card: TransitInfoCardProps }) {
  // Undefined for a bus, so the optional reads below yield no gate, platform or line name, and the
  // line takes the bus's colour from MODES. A rail card without a line colour falls back to its
  // mode's colour in the same way.
  const rail = card.mode === 'BUS' ? undefined : card;
  // True only when rail is set, and TypeScript carries that over to the branches below as long as
  // both are const. The card itself holds the first change and laterChanges the rest, so two later
  // changes make three Switch stops between source and destination. On such a trip the advice at
  // the source comes from the rail fields instead of the general message.
  const isSwitch = rail?.metroTransitType === 'SWITCH';
  return (
    <View>
      <PlaceCard
        type="Source"
        title={card.source}
        regionalTitle={card.regionalSourceTitle}
        gateNo={rail?.gateNo}
        platformNo={rail?.platformNo}
        lineColor={rail?.sourceLineColorCode ?? MODES[typeOfCard(card)].stroke}
        lineName={rail?.sourceLine}
      >
        {isSwitch ? (
          <Advice textKey={rail.sourceMessageTextKey} args={rail.sourceMessageArgs} />
        ) : (
          <Advice textKey={card.transitMessageTextKey} args={card.transitMessageArgs} />
        )}
      </PlaceCard>
      {isSwitch &&
        [rail, ...rail.laterChanges].map(change => (
          <PlaceCard
            key={change.switchStation}
            type="Switch"
            title={change.switchStation ?? ''}
            regionalTitle={change.switchStationRegionalTitle}
            platformNo={change.switchPlatformNo}
            lineColor={change.destinationLineColorCode}
            lineName={change.destinationLine}
          >
            <Advice textKey={change.destinationMessageTextKey} args={change.destinationMessageArgs} />
          </PlaceCard>
        ))}
      <PlaceCard type="Destination" title={card.destination} />
    </View>
  );
}

/** One leg of a ticket: where to board, change and get off, and until when. */
export function TransitInfoCard({ card }: { card: TransitInfoCardProps }) {
  const theme = useTheme();
  const { uiConfig, flowConfig } = useAppSelector(selectAppConfig);
  // Besides narrowing the type, this governs the picture of the bus's tier, which needs a bus
  // without a fleet number and with a validity, whether or not the edition has the activation
  // flow.
  const bus = card.mode === 'BUS' ? card : undefined;
  // Turns false as soon as the card carries a fleet number, which takes away the from and towards
  // lines and the list of other buses. In an edition without the activation flow it is false from
  // the start.
  const awaitsActivation = !!bus && flowConfig.busTicketActivationFlow && !bus.fleetNo;
  // A ticket that still awaits activation shows its times even where the configuration hides them;
  // after activation the setting applies again. The row also needs at least one of the two times,
  // and a validity without a next arrival moves to the left, as it then stands alone.
  const showsTimes = awaitsActivation || !uiConfig.hideVehicleNextArrivalAndValidityDetails;
  return (
    <View testID="transit-info-card" style={theme.style('gap-3')}>
      <TransitInfoCardHeader card={card} />
      <Stops card={card} />
      {awaitsActivation && (
        <View>
          <Text textKey={texts.FromLocation} args={[card.source]} type="body-4" />
          <Text textKey={texts.TowardsLowercaseDestination} args={[card.destination]} type="body-4" />
        </View>
      )}
      {showsTimes && !!(card.nextArrivalTime || card.validTill) && (
        <View style={theme.style('flex-row justify-between px-4 py-3 rounded-2xl bg-fill')}>
          {!!card.nextArrivalTime && <Figure labelKey={texts.NextArrival} value={card.nextArrivalTime} />}
          {!!card.validTill && (
            <Figure labelKey={texts.Validity} value={card.validTill} isAtEnd={!!card.nextArrivalTime} />
          )}
        </View>
      )}
      {bus && !bus.fleetNo && !!bus.validTill && (
        <BusTier tier={bus.busType} name={bus.transitMetaInfoDisplayName} />
      )}
      {awaitsActivation && bus.availableBuses.length > 0 && (
        <View style={theme.style('gap-2')}>
          <Text textKey={texts.ThisTicketIsAlsoValidIn} type="body-5" tone="muted" />
          <View style={theme.style('flex-row flex-wrap gap-1.5')}>
            {bus.availableBuses.map(route => (
              <Text
                key={route}
                textWithoutTranslation={route}
                type="body-7"
                style={theme.style('px-2.5 py-1 rounded-lg bg-fill')}
              />
            ))}
          </View>
        </View>
      )}
    </View>
  );
}
