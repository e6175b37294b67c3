/*
 * Holds the catalogue's chosen group and turns the UI's actions into navigation or a new choice.
 * The places come from usePlaces, are filtered on each render and go down to TicketingUI, which
 * sends back actions through mpDispatch. An undefined tag stands for all groups.
 */
import { useState } from 'react';
import { goBack, navigate } from '@/app/routes/navigate';
import { type CustomCategories, getMappedPlaceTypes, tabsOf } from './place-groups';
import { type CatalogueAction, TicketingUI } from './TicketingUI';
import { usePlaces } from './use-places';

/** The catalogue of places and events. */
export function TicketingScreen() {
  const received = usePlaces();
  const [tag, setTag] = useState<CustomCategories>();
  // While nothing has arrived the list stays undefined rather than empty, so loading isn't passed
  // on as "no places".
  const ticketPlaces = received.data?.filter(
    ({ status, placeType }) => status !== 'Inactive' && (!tag || getMappedPlaceTypes(placeType) === tag),
  );

  function mpDispatch(action: CatalogueAction) {
    switch (action.type) {
      case 'PRESSED_BACK':
        return goBack();
      case 'GET_TICKETS_HISTORY':
        return navigate('MyTicketScreen');
      case 'FILTER_EVENTS':
        return setTag(action.tag);
      case 'SHOW_ALL_EVENTS':
        return setTag(undefined);
      case 'GET_EVENT_DETAIL':
        return navigate('EventDetails', { place: received.data?.find(({ id }) => id === action.placeId) });
    }
  }

  return (
    <TicketingUI
      ticketPlaces={{ ...received, data: ticketPlaces }}
      tabsOptions={tabsOf(received.data ?? [])}
      activeTab={tag}
      mpDispatch={mpDispatch}
    />
  );
}
