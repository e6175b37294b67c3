/*
 * Draws the catalogue: a row of group pills, then one card for each place. It keeps no state of
 * its own; the chosen group and the places come in as props, and each press goes out through
 * mpDispatch as a CatalogueAction. The places pass through LoadedContent, which hands the loaded
 * list to a render function. Each card takes its price and timing lines from card-lines and its
 * press only carries the place's id, so the receiver has to look the place up again.
 */
import { ScrollView, View } from 'react-native';
import type { TicketPlace } from '@/api/entities/transit/ticket-places';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { type Loadable, LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { ChoicePill } from '../ChoicePill';
import { eventsTexts as texts } from '../events-texts';
import { MyTicketsButton } from '../MyTicketsButton';
import { priceLineOf, timingLineOf } from './card-lines';
import { type CustomCategories, getTabIcon } from './place-groups';

/**
 * The type field tells the variants apart, so a switch on it narrows the action: tag can be read
 * only under FILTER_EVENTS and placeId only under GET_EVENT_DETAIL. A new action needs a case in
 * TicketingScreen's mpDispatch as well.
 */
export type CatalogueAction =
  | { type: 'PRESSED_BACK' | 'GET_TICKETS_HISTORY' | 'SHOW_ALL_EVENTS' }
  | { type: 'FILTER_EVENTS'; tag: CustomCategories }
  | { type: 'GET_EVENT_DETAIL'; placeId: string };

interface TicketingUIProps {
  /**
   * Carries the query's state along with the list, whose data is already filtered by group and
   * status.
   */
  ticketPlaces: Loadable<TicketPlace[]>;
  /**
   * Built from the full list, not the filtered one, so choosing a group doesn't make the other
   * pills vanish. When it is empty the whole row is left out, the pill for all places included.
   */
  tabsOptions: readonly CustomCategories[];
  /**
   * Undefined means that no group is chosen, and then the pill for all places is the marked one.
   */
  activeTab?: CustomCategories;
  mpDispatch(action: CatalogueAction): void;
}

export function TicketingUI({ ticketPlaces, tabsOptions, activeTab, mpDispatch }: TicketingUIProps) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <Screen
      titleKey={texts.PlacesAndEvents}
      isPadded={false}
      onBack={() => mpDispatch({ type: 'PRESSED_BACK' })}
      headerAction={
        <MyTicketsButton isIconOnly onPress={() => mpDispatch({ type: 'GET_TICKETS_HISTORY' })} />
      }
    >
      {tabsOptions.length > 0 && (
        <ScrollView horizontal showsHorizontalScrollIndicator={false} style={theme.style('grow-0')}>
          <View role="radiogroup" style={theme.style('flex-row gap-2 px-4 pt-1 pb-4')}>
            <ChoicePill
              testID="places-tab-all"
              eventName="places-tab"
              text={t(texts.AllPlaces)}
              isChosen={!activeTab}
              onPress={() => mpDispatch({ type: 'SHOW_ALL_EVENTS' })}
            />
            {tabsOptions.map(tag => (
              <ChoicePill
                key={tag}
                testID={`places-tab-${tag}`}
                eventName="places-tab"
                eventProps={{ tag }}
                text={tag}
                icon={getTabIcon(tag)}
                isChosen={tag === activeTab}
                onPress={() => mpDispatch({ type: 'FILTER_EVENTS', tag })}
              />
            ))}
          </View>
        </ScrollView>
      )}
      <LoadedContent
        query={ticketPlaces}
        empty={{ icon: 'ticket', titleKey: texts.NoPlacesOnSale, descriptionKey: texts.NoPlacesOnSaleHelp }}
      >
        {places => (
          <View style={theme.style('gap-5 px-4')}>
            {places.map(place => (
              <EventCard
                key={place.id}
                place={place}
                onPress={() => mpDispatch({ type: 'GET_EVENT_DETAIL', placeId: place.id })}
              />
            ))}
          </View>
        )}
      </LoadedContent>
    </Screen>
  );
}

/**
 * A place that is coming soon shows one line in place of both price and timing. The picture is
 * hidden from screen readers, as the name below it already says which place this is.
 */
function EventCard({ place, onPress }: { place: TicketPlace; onPress: () => void }) {
  const theme = useTheme();
  return (
    <Pressable
      role="button"
      testID={`place-${place.id}`}
      eventName="place-card"
      eventProps={{ placeId: place.id }}
      onPress={onPress}
      style={theme.style('rounded-3xl border border-line overflow-hidden')}
    >
      <Image
        aria-hidden
        image={place.iconUrl}
        resizeMode="cover"
        style={{ width: '100%', aspectRatio: 2.1 }}
      />
      <View style={theme.style('gap-1 p-4')}>
        <Text textWithoutTranslation={place.name} type="subhead-700" />
        {place.status === 'ComingSoon' ? (
          <Text textKey={texts.TicketswillgoliveSoon} type="body-1" tone="info" />
        ) : (
          <>
            <Text {...priceLineOf(place)} type="body-1" />
            <Text {...timingLineOf(place)} type="body-4" tone="muted" />
          </>
        )}
      </View>
    </Pressable>
  );
}
