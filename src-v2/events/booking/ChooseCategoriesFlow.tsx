/*
 * Holds the booking while it is put together and connects it to the screen that draws it. Once the
 * open days are there, the selected date decides which services are asked for, and the rider's
 * wishes are narrowed to what those services offer. Actions from the UI come back through one
 * dispatcher, which navigates, presents the date sheet or updates the wishes. Paying hands the
 * narrowed selection to the review screen.
 */
import { useState } from 'react';
import { goBack, navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Screen } from '@/design/screen/Screen';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { firstDayToBook, type OpenDays, useOpenDays } from '../time/open-days';
import { type BookingAction, ChooseCategoriesUI } from './ChooseCategoriesUI';
import { emptySelection, offeredPartOf, selectionReducer, totalsOf } from './selection';
import { extractOperationalDays, servicesOn } from './service-state';
import { useServices } from './use-services';

/** The choice of day, categories, slots and people. It starts on the place's first open day. */
export function ChooseCategoriesFlow(params: ScreenProps<'ChooseCategories'>) {
  const openDays = useOpenDays(params.place);
  // Choosing is mounted only once the open days are known, because its first state is computed
  // from them.
  if (openDays) return <Choosing {...params} openDays={openDays} />;
  return (
    <Screen title={params.place.name}>
      <ActivityIndicator size="large" style={tailwind.style('grow')} />
    </Screen>
  );
}

function Choosing({
  place,
  subPlaceId,
  subPlaceName,
  openDays,
}: ScreenProps<'ChooseCategories'> & { openDays: OpenDays }) {
  const { datePickerRef } = useRefsContext();
  const [wanted, setWanted] = useState(() => emptySelection(firstDayToBook(place, openDays)));
  // The screen may have been left open overnight.
  if (wanted.selectedDate < openDays.today) setWanted(emptySelection(firstDayToBook(place, openDays)));
  const { selectedDate } = wanted;
  const answer = useServices(place.id, selectedDate, subPlaceId);
  // Undefined until there is an answer. The whole answer is still needed below, where the weekdays
  // are drawn from it.
  const services = answer.data && servicesOn(selectedDate, answer.data);
  // Derived on each render and not stored: while services load it is narrowed against an empty
  // list, but wanted itself stays whole.
  const selection = offeredPartOf(wanted, services ?? []);

  function review() {
    // The review screen takes bare numbers, so an entry such as { adult: { quantity: 2 } } becomes
    // { adult: 2 }.
    const counts = Object.entries(selection.passengerCategoryQuantities);
    navigate('ReviewBooking', {
      ...selection,
      passengerCategoryQuantities: Object.fromEntries(counts.map(([key, { quantity }]) => [key, quantity])),
      servicesInfo: services ?? [],
      placeId: place.id,
      placeName: place.name,
      startingPoint: subPlaceName,
      shortDesc: place.venue,
      placeIconUrl: place.iconUrl,
      platformFee: place.platformFee,
    });
  }

  function mpDispatch(action: BookingAction) {
    switch (action.type) {
      case 'PRESSED_BACK':
        return goBack();
      case 'SHOW_DATE_PICKER':
        return datePickerRef.current?.present();
      case 'PAY_NOW':
        return review();
      default:
        if (action.type === 'SELECTED_DATE') datePickerRef.current?.dismiss();
        // The reducer works on the offered part, so the next action builds on what the rider sees.
        // While services are unknown it takes the wishes as they are, or they would be lost before
        // the answer comes.
        setWanted(before => selectionReducer(services ? offeredPartOf(before, services) : before, action));
    }
  }

  return (
    <ChooseCategoriesUI
      {...openDays}
      {...totalsOf(selection)}
      placeName={place.name}
      selection={selection}
      services={{ ...answer, data: services }}
      weekdays={extractOperationalDays(answer.data ?? [])}
      mpDispatch={mpDispatch}
    />
  );
}
