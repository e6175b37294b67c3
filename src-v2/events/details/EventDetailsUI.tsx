/*
 * Lays out a place's page: banner, title, pictures, facts, venue and nearby places, above a footer
 * that either sells tickets or says why it can't. Presses go out through mpDispatch as a
 * DetailsAction. The page does its own scrolling, because the jump buttons need a ref to the
 * ScrollView. Sections report their offset as they are laid out, and a jump reads the latest one.
 */
import { useRef } from 'react';
import { ScrollView, View } from 'react-native';
import type { TicketPlace } from '@/api/entities/transit/ticket-places';
import { Button } from '@/design/button/Button';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { priceLineOf } from '../catalogue/card-lines';
import { eventsTexts as texts } from '../events-texts';
import type { OpenDays } from '../time/open-days';
import { EventBanner, TitleWithDate } from './EventHead';
import { AboutAndFacts, ExploreAroundYou, Venue } from './EventSections';
import { ImageCarousel } from './ImageCarousel';
import { MoreSection } from './MoreSection';

/**
 * OPEN_PLACE carries the whole place, unlike the catalogue's action, which carries only an id.
 */
export type DetailsAction =
  | { type: 'PRESSED_BACK' | 'GET_TICKETS_HISTORY' | 'GET_DIRECTION' | 'BOOK_TICKETS' }
  | { type: 'OPEN_PLACE'; place: TicketPlace };

interface EventDetailsUIProps {
  event: TicketPlace;
  imageList: readonly string[];
  /**
   * Missing until the closed days are known, which must not be read as "no open day left".
   */
  openDays?: OpenDays;
  /** Booking waits for them, or the rider would miss the choice of jetty or hall. */
  areSubPlacesLoading: boolean;
  nearbyPlaces: readonly TicketPlace[];
  mpDispatch(action: DetailsAction): void;
}

export function EventDetailsUI({
  event,
  imageList,
  openDays,
  areSubPlacesLoading,
  nearbyPlaces,
  mpDispatch,
}: EventDetailsUIProps) {
  const theme = useTheme();
  const page = useRef<ScrollView>(null);
  // A ref rather than state, as a new offset changes nothing on screen and so needs no render.
  // Until a section is laid out its offset is 0, and a jump would go to the top.
  const positions = useRef({ About: 0, Direction: 0 });
  // The y of a layout event is relative to the parent. It serves as a scroll offset only while the
  // sections are direct children of the ScrollView's content; wrapping one in another View would
  // make the jump land in the wrong spot.
  const onPosition = (section: 'About' | 'Direction', y: number) => {
    positions.current[section] = y;
  };
  // Reads the offset at the press, not at the render. If About was laid out at y 620, the page
  // scrolls to 620. The About button is drawn only for a place with a description, the same
  // condition under which that section has its title.
  const jumpTo = (section: 'About' | 'Direction') => (
    <Button
      type="secondary"
      size="md"
      textKey={texts[section]}
      testID={`jump-to-${section}`}
      eventName="event-jump-to"
      onPress={() => page.current?.scrollTo({ y: positions.current[section] })}
    />
  );

  const isComingSoon = event.status === 'ComingSoon';
  // Sales have ended for an inactive place, or once the opening days are loaded and hold no
  // operational date.
  const hasEnded = event.status === 'Inactive' || (!!openDays && !openDays.operationalDate);
  const footer =
    isComingSoon || hasEnded ? (
      <Text
        textKey={isComingSoon ? texts.TicketswillgoliveSoon : texts.EventSalesEnded}
        type="subhead-1"
        tone="muted"
        style={theme.style('py-2 text-center')}
      />
    ) : (
      <>
        <Text {...priceLineOf(event)} type="body-5" tone="muted" style={theme.style('text-center')} />
        <Button
          textKey={texts.BookEventTickets}
          testID="book-event-tickets"
          isLoading={areSubPlacesLoading}
          onPress={() => mpDispatch({ type: 'BOOK_TICKETS' })}
        />
      </>
    );

  return (
    <Screen
      header={null}
      scrolls={false}
      isPadded={false}
      footer={footer}
      onBack={() => mpDispatch({ type: 'PRESSED_BACK' })}
    >
      <ScrollView
        ref={page}
        tabIndex={0}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={theme.style('gap-6')}
      >
        <EventBanner
          event={event}
          onBack={() => mpDispatch({ type: 'PRESSED_BACK' })}
          onMyTickets={() => mpDispatch({ type: 'GET_TICKETS_HISTORY' })}
        />
        <View style={theme.style('gap-4 px-4')}>
          <TitleWithDate event={event} openDays={openDays} />
          <View style={theme.style('flex-row gap-2')}>
            {!!event.description && jumpTo('About')}
            {jumpTo('Direction')}
          </View>
          <ImageCarousel images={imageList} />
        </View>
        <AboutAndFacts event={event} onPosition={onPosition} />
        <Venue
          event={event}
          onPosition={onPosition}
          onDirections={() => mpDispatch({ type: 'GET_DIRECTION' })}
        />
        <MoreSection event={event} />
        <ExploreAroundYou places={nearbyPlaces} onBook={place => mpDispatch({ type: 'OPEN_PLACE', place })} />
      </ScrollView>
    </Screen>
  );
}
