/*
 * Runs the tab of saved places: it loads them, shows the list and reacts to what the rider does
 * there or in the two sheets. List and sheets send their actions to `lfDispatch`, which remembers
 * the favourite an action carries and then opens a sheet, closes one or navigates. Later actions
 * carry none and mean the remembered one. Moving a place is left to the `addFavourite` screen,
 * while deleting is done from here.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { DoubleActionModal } from '@/design/sheet/DoubleActionModal';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { useTheme } from '@/design/theme/theme';
import { tellFailure } from '@/design/toast/tell-failure';
import { deleteLocation } from '../../saved/change-saved-locations';
import { tagAsArg } from '../../saved/favourite-tag-rules';
import { fetchSavedLocations, useSavedLocations } from '../../saved/use-saved-locations';
import { DriverCardShimmer } from '../drivers/DriverCardShimmer';
import type { LocationFavouriteAction } from '../favourite-actions';
import { type FavouriteLocation, placeLine, toFavouriteLocation } from '../favourite-location';
import { favouritesTexts as texts } from '../favourites-texts';
import { EditFavouriteContent } from './EditFavouriteContent';
import { LocationFavouriteUI } from './LocationFavouriteUI';

/** The saved places, fetched anew when the tab shows. What the phone knows is shown meanwhile. */
function useFavouriteLocations() {
  const [error, setError] = useState<unknown>();
  const refetch = async () => {
    // Clears the earlier failure first, so a retry isn't shown as failed while it runs.
    setError(undefined);
    // A failure ends up in the state, so `refetch` doesn't reject and callers need no catch.
    await fetchSavedLocations().catch(setError);
  };
  // Lets the effect call `refetch` without naming it as a dependency. It is a new function at each
  // render, and as a dependency it would start a fetch each time.
  const onShown = useEffectEvent(refetch);
  // `void` drops the promise, because React takes what an effect returns for its cleanup function.
  useEffect(() => void onShown(), []);
  // `?.` keeps a list that isn't known yet (undefined) apart from one that is known to be empty.
  return { data: useSavedLocations()?.map(toFavouriteLocation), isError: !!error, error, refetch };
}

/**
 * `editingTag` is what turns adding into moving: the screen passes it to `saveFavourite` as the
 * old tag, and the place under it is updated.
 */
const openToMove = ({ tag, locationAddress: location, storedTag }: FavouriteLocation) =>
  navigate('addFavourite', {
    location,
    editLocation: placeLine(location),
    editingTag: storedTag,
    intendedTag: tag,
  });

/**
 * Goes by the stored tag and not by the kind, as a home may be stored as "home". Nobody waits for
 * the answer, so a failure is told by a message.
 */
const deleteFavourite = ({ storedTag }: FavouriteLocation) =>
  void deleteLocation(storedTag).catch(() => tellFailure(texts.FavouriteNotDeleted));

/** The tab of saved places, with the sheets that edit and delete the selected one. */
export function LocationFavouriteFlow() {
  const theme = useTheme();
  const favourites = useFavouriteLocations();
  // Shared by both sheets, and kept after they close so that going from one to the other doesn't
  // lose it.
  const [selectedFavourite, setSelectedFavourite] = useState<FavouriteLocation>();
  const editFavouriteModalRef = useRef<SheetHandle>(null);
  const locationDeleteModalRef = useRef<SheetHandle>(null);

  const closeEditSheet = () => {
    Keyboard.dismiss();
    editFavouriteModalRef.current?.dismiss();
  };

  const lfDispatch = (action: LocationFavouriteAction) => {
    // Has to come before the sheets are opened, since they draw the selected favourite. The new
    // value shows at the next render; the actions that read it are sent from the sheets, after
    // that render.
    if ('favourite' in action) setSelectedFavourite(action.favourite);
    switch (action.type) {
      case 'ADD':
        return navigate('addFavourite', { intendedTag: action.intendedTag });
      case 'LIST_ITEM_PRESS':
      case 'SWIPEABLE_EDIT':
        return editFavouriteModalRef.current?.present();
      case 'SWIPEABLE_DELETE':
        return locationDeleteModalRef.current?.present();
      case 'DISMISS_EDIT_MODAL':
        return closeEditSheet();
      case 'CHANGE_LOCATION':
        // The sheet is closed before the next screen opens, so it doesn't lie over that screen.
        // `openToMove` passes on the favourite as it was selected.
        closeEditSheet();
        return selectedFavourite && openToMove(selectedFavourite);
      case 'DELETE_FROM_EDIT_MODAL':
        // One sheet makes way for the other, and the selection stays, so the question names the
        // same place.
        closeEditSheet();
        return locationDeleteModalRef.current?.present();
      case 'CANCEL_DELETE':
        locationDeleteModalRef.current?.dismiss();
        // Cancelling leads to the edit sheet of the selected place.
        return editFavouriteModalRef.current?.present();
      case 'CONFIRM_DELETE':
        locationDeleteModalRef.current?.dismiss();
        return selectedFavourite && deleteFavourite(selectedFavourite);
    }
  };

  // Until a favourite is selected the edit sheet has no content, and the title of the other sheet
  // gets an empty argument. After that the title takes the place's own name if it has one, else
  // its kind: "Delete Gym?" for a favourite, "Delete Home?" for a home, if `tagAsArg` leaves the
  // words as they are.
  return (
    <>
      <LoadedContent query={favourites} skeleton={<DriverCardShimmer />}>
        {list => <LocationFavouriteUI favouriteLocations={list} lfDispatch={lfDispatch} />}
      </LoadedContent>
      <PopUpModal sheetRef={editFavouriteModalRef} backgroundStyle={theme.style('bg-surface rounded-3xl')}>
        {selectedFavourite && (
          <EditFavouriteContent
            key={selectedFavourite.storedTag}
            favourite={selectedFavourite}
            lfDispatch={lfDispatch}
          />
        )}
      </PopUpModal>
      <DoubleActionModal
        doubleActionModalRef={locationDeleteModalRef}
        titleTextKey={texts.DeleteFavourite}
        titleArgs={[tagAsArg(selectedFavourite?.locationName ?? selectedFavourite?.tag ?? '')]}
        subtitleTextKey={texts.WellremoveitfromyourfavouritesYoucanadditagainifneeded}
        primaryButtonTextKey="Cancel"
        secondaryButtonTextKey={texts.Delete}
        onPrimaryAction={() => lfDispatch({ type: 'CANCEL_DELETE' })}
        onSecondaryAction={() => lfDispatch({ type: 'CONFIRM_DELETE' })}
      />
    </>
  );
}
