/*
 * Shows one place and leads from there to booking. EventDetailsScreen settles what the route
 * handed over, and PlacePage gathers the opening days, the nearby places and the sub-places for
 * EventDetailsUI, whose actions it carries out. Booking goes on only once the sub-places are
 * known: the rider picks one if several are open, and otherwise goes straight on to the
 * categories.
 */
import { useState } from 'react';
import type { TicketPlace, TicketSubPlace } from '@/api/entities/transit/ticket-places';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
import { goBack, navigate, push } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { beginLead } from '@/design/toast/begin-lead';
import { tellFailure } from '@/design/toast/tell-failure';
import { openGoogleMapsNavigation } from '@/links/sharing/google-maps';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { usePlaces } from '../catalogue/use-places';
import { useTicketPlacePlaceIdGetQuery } from '../events-endpoints';
import { eventsTexts as texts } from '../events-texts';
import { useOpenDays } from '../time/open-days';
import { type DetailsAction, EventDetailsUI } from './EventDetailsUI';
import { LocationSelectionPopUp } from './LocationSelectionPopUp';

const NEARBY_COUNT = 5;

function nearestTo({ id, lat, lon }: TicketPlace, places: readonly TicketPlace[]) {
  // Without coordinates there is nothing to measure from. The test is for truthiness, so a 0
  // counts as missing.
  if (!lat || !lon) return [];
  // Returning an empty array from flatMap drops a place, and the same test narrows lat and lon for
  // the distance. Sorting has to come before the cut: with places at 900, 300 and 700 metres the
  // order is 300, 700, 900, and only then are the first five kept.
  return places
    .flatMap(place =>
      place.id !== id &&
      place.status !== 'Inactive' &&
      place.status !== 'ComingSoon' &&
      place.lat &&
      place.lon
        ? { place, metres: distanceMetres({ lat, lon }, { lat: place.lat, lon: place.lon }) }
        : [],
    )
    .sort((a, b) => a.metres - b.metres)
    .slice(0, NEARBY_COUNT)
    .map(({ place }) => place);
}

/** A place's further pictures come as custom tabs that hold nothing but an address. */
const picturesOf = ({ customTabs = [] }: TicketPlace) =>
  customTabs.map(({ body }) => body).filter(body => /^https?:\/\/\S+\.(jpe?g|png|webp)(\?\S*)?$/i.test(body));

const openOnes = (subPlaces: readonly TicketSubPlace[] = []) => subPlaces.filter(({ isActive }) => isActive);

export function EventDetailsScreen({ place }: ScreenProps<'EventDetails'>) {
  // The catalogue looks the place up by id and passes on undefined when it finds none.
  if (!place) {
    return (
      <Screen titleKey={texts.PlacesAndEvents}>
        <StateView
          icon="pin"
          titleKey={texts.PlaceNotFound}
          action={{ textKey: texts.BackToPlaces, onPress: goBack }}
        />
      </Screen>
    );
  }
  // A bare place has an id itself; the other form wraps it as ticketPlace, along with its
  // subPlaces.
  const { ticketPlace, subPlaces } = 'id' in place ? { ticketPlace: place, subPlaces: undefined } : place;
  // The key gives each place a fresh PlacePage, so an open sub-place sheet isn't carried over to
  // another place.
  return <PlacePage key={ticketPlace.id} event={ticketPlace} givenSubPlaces={subPlaces} />;
}

function PlacePage({ event, givenSubPlaces }: { event: TicketPlace; givenSubPlaces?: TicketSubPlace[] }) {
  const openDays = useOpenDays(event);
  const places = usePlaces();
  useRetryUnanswered(places.error, places.refetch);
  // The catalogue doesn't know a place's jetties or halls.
  const {
    data: fetched,
    isFetching,
    refetch,
  } = useTicketPlacePlaceIdGetQuery({ placeId: event.id }, { skip: !!givenSubPlaces });
  // Given sub-places, even an empty list, win over fetched ones, and the query is then skipped.
  const subPlaces = openOnes(givenSubPlaces ?? fetched?.subPlaces);
  const [isChoosingSubPlace, setIsChoosingSubPlace] = useState(false);

  function book(subPlace?: TicketSubPlace) {
    setIsChoosingSubPlace(false);
    navigate('ChooseCategories', {
      place: event,
      subPlaceId: subPlace?.id,
      subPlaceName: subPlace?.name,
    });
  }

  /** Tickets hold for one jetty or hall, so nothing is sold before the place has named them. */
  async function chooseSubPlace() {
    const lead = beginLead();
    // This call keeps the subPlaces of the render it began in, so after a refetch the answer must
    // be read from data.
    let found = subPlaces;
    if (!givenSubPlaces && !fetched) {
      const { data } = await refetch();
      if (!data) return tellFailure(texts.StartingPointsNotLoaded);
      found = openOnes(data.subPlaces);
    }
    // With exactly one open sub-place there is nothing to ask. With none, found[0] is undefined
    // and the booking carries no sub-place.
    if (found.length > 1) lead(() => setIsChoosingSubPlace(true));
    else lead(() => book(found[0]), texts.BookEventTickets);
  }

  function mpDispatch(action: DetailsAction) {
    switch (action.type) {
      case 'PRESSED_BACK':
        return goBack();
      case 'GET_TICKETS_HISTORY':
        return navigate('MyTicketScreen');
      // Offered only when the place has both coordinates, since Venue hides the button otherwise.
      case 'GET_DIRECTION':
        return openGoogleMapsNavigation({ lat: event.lat, lng: event.lon });
      case 'OPEN_PLACE':
        return push('EventDetails', { place: action.place });
      case 'BOOK_TICKETS':
        return void chooseSubPlace();
    }
  }

  return (
    <>
      <EventDetailsUI
        event={event}
        imageList={picturesOf(event)}
        openDays={openDays}
        areSubPlacesLoading={isFetching}
        nearbyPlaces={nearestTo(event, places.data ?? [])}
        mpDispatch={mpDispatch}
      />
      {isChoosingSubPlace && (
        <LocationSelectionPopUp
          subPlaces={subPlaces}
          onSelect={book}
          onClose={() => setIsChoosingSubPlace(false)}
        />
      )}
    </>
  );
}
