/*
 * Draws a stepper for each people category of the chosen offer and turns taps into actions for the
 * parent, which owns the counts. Nothing is stored here: the counts are read from the selection on
 * each render, and the room that is left is worked out from them. An offer without seats, or a
 * closed one, gets a sold-out text instead of the rows.
 */
import { View } from 'react-native';
import { Image } from '@/design/pictures/Image';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { Stepper } from '@/transit/legs/passengers/Stepper';
import { eventsTexts as texts } from '../events-texts';
import { countKey, type Selection, type SelectionAction, seatsLeft, ticketLimitOf } from './selection';
import type { CategoryOffer } from './service-state';

interface PeopleCountsProps {
  serviceId: string;
  offer: CategoryOffer;
  selection: Selection;
  mpDispatch(action: SelectionAction): void;
}

/**
 * From this number of seats down, the remaining seats are shown even before anything is chosen.
 */
const FEW_SEATS = 5;

/** A row for each kind of visitor. Together they stop at the offer's limit. */
export function PeopleCounts({ serviceId, offer, selection, mpDispatch }: PeopleCountsProps) {
  const theme = useTheme();
  // The limit also takes in the offer's `maxSelection`: 20 seats with a maximum of 10 give 20 and
  // 10. Where neither seats nor a maximum are set, both are Infinity and no hint appears under the
  // rows.
  const [seats, limit] = [seatsLeft(offer), ticketLimitOf(offer)];
  const countOf = (id: string) =>
    selection.passengerCategoryQuantities[countKey(serviceId, id)]?.quantity ?? 0;
  // All rows share this, so a stepper may go up to its own count plus the room. With a limit of
  // 10, 6 adults and 3 children leave 1: adults can reach 7, children 4. `selectionReducer` has no
  // upper bound of its own.
  const room =
    limit - offer.peopleCategories.reduce((sum, people) => sum + countOf(people.peopleCategoryId), 0);
  if (seats === 0) return <Text textKey={texts.EventSoldOut} type="body-1" tone="danger" />;

  return (
    <View style={theme.style('gap-3')}>
      {offer.peopleCategories.map(
        ({ peopleCategoryId, peopleCategoryName, pricePerUnit: price, iconUrl }) => (
          <View
            key={peopleCategoryId}
            testID={`people-${countKey(serviceId, peopleCategoryId)}`}
            style={theme.style('flex-row items-center gap-3')}
          >
            {!!iconUrl && <Image aria-hidden image={iconUrl} style={{ width: 32, height: 32 }} />}
            <View style={theme.style('flex-1')}>
              <Text textWithoutTranslation={peopleCategoryName} type="callout-1" />
              <Text
                textKey={price ? undefined : texts.EventTicketFree}
                textWithoutTranslation={amountText(price)}
                type="body-5"
                tone="muted"
              />
            </View>
            <Stepper
              value={countOf(peopleCategoryId)}
              minValue={0}
              maxValue={countOf(peopleCategoryId) + room}
              label={peopleCategoryName}
              price={price}
              onIncrement={() =>
                mpDispatch({ type: 'INCREMENT_PASSENGER_CATEGORY', serviceId, peopleCategoryId, price })
              }
              onDecrement={() =>
                mpDispatch({ type: 'DECREMENT_PASSENGER_CATEGORY', serviceId, peopleCategoryId, price })
              }
            />
          </View>
        ),
      )}
      {seats <= FEW_SEATS || (room === 0 && limit === seats) ? (
        <Text textKey={texts.OnlySeatsLeft} args={[seats]} type="body-4" tone="warning" />
      ) : (
        room === 0 && <Text textKey={texts.AtMostTickets} args={[limit]} type="body-4" tone="muted" />
      )}
    </View>
  );
}
