/*
 * Shows one bookable service and leads the rider from category to time slot to tickets. What is
 * chosen lives in the selection that the parent passes in; the pills and steppers only dispatch
 * actions, and the next selection decides what the card shows. Only the folding of the description
 * and of the slots is local state. The ticket counts appear once `chosenOf` finds an offer, which
 * for a category with slots means after a slot is picked.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { Divider } from '@/design/lists/Divider';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { Bullet } from '../Bullet';
import { ChoicePill } from '../ChoicePill';
import { eventsTexts as texts } from '../events-texts';
import { getFilteredSlots } from '../time/slots';
import { convertUTCToISTAnd12HourFormat } from '../time/visit-time';
import { PeopleCounts } from './PeopleCounts';
import { chosenOf, type Selection, type SelectionAction, seatsLeft } from './selection';
import { type EventServiceState, findMinPriceCategory, type ServiceCategoryState } from './service-state';

interface ServiceCardProps {
  service: EventServiceState;
  selection: Selection;
  mpDispatch(action: SelectionAction): void;
}

/**
 * A first line of 51 characters is cut to 50 and gets three dots; one of exactly 50 stays whole.
 */
const FOLDED_LETTERS = 50;
const FOLDED_SLOTS = 6;

export function ServiceCard(props: ServiceCardProps) {
  const { service, selection, mpDispatch } = props;
  const theme = useTheme();
  // Without a chosen category both are undefined. A category whose day has slots comes without an
  // offer until one of them is picked. With no slots that day, the offer is the first that has
  // seats left, or simply the first when all are full, so that `PeopleCounts` can say that it is
  // sold out.
  const { category, offer } = chosenOf(service, selection);
  // Until there is an offer, the category's own details stand in, which are those of its first
  // business hour. If the list is missing or empty, the description falls back to the details of
  // the service.
  const details = (offer ?? category)?.categoryDetails;
  return (
    <View testID={`service-${service.id}`} style={theme.style('gap-4 p-4 rounded-3xl bg-surface')}>
      <View style={theme.style('flex-row gap-3')}>
        <Text
          textWithoutTranslation={service.serviceName}
          type="subhead-700"
          accessibilityRole="header"
          style={theme.style('flex-1')}
        />
        <View style={theme.style('items-end')}>
          <Text
            textWithoutTranslation={amountText(findMinPriceCategory(service.serviceCategories))}
            type="callout"
          />
          <Text textKey={texts.Onwards} type="body-6" tone="muted" />
        </View>
      </View>
      <Description lines={details?.length ? details : service.serviceDetails} />
      {service.serviceCategories.length > 1 && (
        <View role="radiogroup" style={theme.style('flex-row flex-wrap gap-2')}>
          {service.serviceCategories.map(({ categoryId, categoryName }) => (
            <ChoicePill
              key={categoryId}
              testID={`category-${categoryId}`}
              eventName="event-category"
              eventProps={{ categoryId }}
              text={categoryName}
              isChosen={categoryId === category?.categoryId}
              onPress={() => mpDispatch({ type: 'SELECTED_CATEGORY', serviceId: service.id, categoryId })}
            />
          ))}
        </View>
      )}
      {!!category?.validOpDay?.slot.length && <SlotGrid {...props} category={category} />}
      {offer && (
        <>
          <Divider />
          <PeopleCounts serviceId={service.id} offer={offer} selection={selection} mpDispatch={mpDispatch} />
        </>
      )}
    </View>
  );
}

/**
 * Folded, it shows just the first line, shortened if need be; expanded, it shows all lines in
 * full. The button is there only if there is a second line or the first one was cut. Lines serve
 * as React keys, so they go through a Set first: a repeated line is drawn once.
 */
function Description({ lines }: { lines: readonly string[] }) {
  const theme = useTheme();
  const t = useTranslate();
  // This outlives a change of category, since the component keeps its place in the card: an
  // expanded description stays expanded with the new lines.
  const [isExpanded, setIsExpanded] = useState(false);
  const [first] = lines;
  // This return has to stay below the hooks, because React needs the same hooks to run on each
  // render.
  if (first === undefined) return null;
  const short = first.length > FOLDED_LETTERS ? `${first.slice(0, FOLDED_LETTERS)}...` : first;
  return (
    <View style={theme.style('flex-row gap-2')}>
      <View style={theme.style('flex-1 gap-1 pt-2')}>
        {[...new Set(isExpanded ? lines : [short])].map(line => (
          <Bullet key={line} text={line} />
        ))}
      </View>
      {(lines.length > 1 || short !== first) && (
        <RoundButton
          size={36}
          hitSlop={4}
          testID={isExpanded ? 'collapse_description_0' : 'expand_description'}
          eventName={isExpanded ? 'collapse_description' : 'expand_description'}
          eventProps={isExpanded ? { index: 0 } : undefined}
          accessibilityLabel={t(isExpanded ? texts.ShowLessDescription : texts.ShowMoreDescription)}
          onPress={() => setIsExpanded(!isExpanded)}
        >
          <LineIcon name={isExpanded ? 'chevron-up' : 'chevron-down'} size={18} />
        </RoundButton>
      )}
    </View>
  );
}

/**
 * Mounted only for a category whose chosen weekday has slots, so `category` is always defined
 * here. Picking another slot makes the reducer drop this service's ticket counts, as prices and
 * seats may differ from slot to slot.
 */
function SlotGrid({
  service,
  category,
  selection,
  mpDispatch,
}: ServiceCardProps & { category: ServiceCategoryState }) {
  const theme = useTheme();
  const t = useTranslate();
  const [isExpanded, setIsExpanded] = useState(false);
  const { id: serviceId } = service;
  const { categoryId, offers } = category;
  // The category holds the slots of the weekday; this narrows them to those that still count on
  // the selected date. The list can therefore be empty here although the card found slots.
  const slots = getFilteredSlots(category.validOpDay?.slot ?? [], selection.selectedDate);
  const isChosen = (bhourId: string) => selection.selectedBusinessHours[serviceId] === bhourId;
  if (slots.length === 0) return <Text textKey={texts.NoSlotsLeft} type="body-1" tone="muted" />;

  // The chosen slot stays visible when the list is folded. With 10 slots of which the ninth is
  // chosen, the first 6 and the ninth are shown.
  const shown = slots.filter(({ bhourId }, index) => isExpanded || index < FOLDED_SLOTS || isChosen(bhourId));
  return (
    <View style={theme.style('gap-2')}>
      <Text textKey={texts.ChooseATime} type="body-5" tone="muted" />
      <View role="radiogroup" style={theme.style('flex-row flex-wrap gap-2')}>
        {shown.map(({ bhourId, slot }) => {
          // Used for the pill's text and, inside a translated sentence, for its accessibility
          // label, so both name the same time.
          const time = convertUTCToISTAnd12HourFormat(slot);
          return (
            <ChoicePill
              key={bhourId}
              testID={`time-slot-${bhourId}`}
              eventName="time-slot"
              eventProps={{ bhourId }}
              text={time}
              accessibilityLabel={t(texts.SelectTimeSlot, [time])}
              isChosen={isChosen(bhourId)}
              disabled={offers.some(offer => offer.bhourId === bhourId && seatsLeft(offer) === 0)}
              onPress={() =>
                mpDispatch({ type: 'SELECTED_TIME_SLOT', serviceId, categoryId, businessHourId: bhourId })
              }
            />
          );
        })}
      </View>
      {slots.length > FOLDED_SLOTS && (
        <Button
          type="link"
          size="md"
          textKey={isExpanded ? texts.CloseSlots : texts.ViewSlots}
          suffix={<LineIcon name={isExpanded ? 'chevron-up' : 'chevron-down'} size={18} color={theme.info} />}
          testID={`toggle-slots-${serviceId}`}
          eventName="toggle-slots"
          eventProps={{ serviceId }}
          onPress={() => setIsExpanded(!isExpanded)}
        />
      )}
    </View>
  );
}
