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
import { refetchSavedLocations, useSavedLocations } from '../../saved/use-saved-locations';
import { CardsShimmer } from '../CardsShimmer';
import { type FavouriteLocation, placeLine, toFavouriteLocation } from '../favourite-location';
import { favouritesTexts as texts } from '../favourites-texts';
import { EditFavouriteContent } from './EditFavouriteContent';
import { LocationFavouriteUI } from './LocationFavouriteUI';

/** The saved places, fetched anew when the tab shows. What the phone knows is shown meanwhile. */
function useFavouriteLocations() {
  const [isError, setIsError] = useState(false);
  const refetch = async () => {
    setIsError(false);
    setIsError(!(await refetchSavedLocations()));
  };
  const onShown = useEffectEvent(refetch);
  useEffect(() => void onShown(), []);
  return { data: useSavedLocations()?.map(toFavouriteLocation), isError, refetch };
}

/** The tab of saved places, with the sheets that edit and delete the selected one. */
export function LocationFavouriteFlow() {
  const theme = useTheme();
  const favourites = useFavouriteLocations();
  const [selected, setSelected] = useState<FavouriteLocation>();
  const editSheet = useRef<SheetHandle>(null);
  const deleteSheet = useRef<SheetHandle>(null);

  const closeSheets = () => {
    Keyboard.dismiss();
    editSheet.current?.dismiss();
    deleteSheet.current?.dismiss();
  };
  const edit = (favourite?: FavouriteLocation) => {
    deleteSheet.current?.dismiss();
    setSelected(favourite);
    editSheet.current?.present();
  };
  const askToDelete = (favourite?: FavouriteLocation) => {
    Keyboard.dismiss();
    editSheet.current?.dismiss();
    setSelected(favourite);
    deleteSheet.current?.present();
  };
  const move = ({ tag, locationAddress: location, storedTag }: FavouriteLocation) => {
    closeSheets();
    navigate('addFavourite', {
      location,
      editLocation: placeLine(location),
      editingTag: storedTag,
      intendedTag: tag,
    });
  };
  const confirmDelete = () => {
    closeSheets();
    if (selected) deleteLocation(selected.storedTag).catch(() => tellFailure(texts.FavouriteNotDeleted));
  };

  return (
    <>
      <LoadedContent query={favourites} skeleton={<CardsShimmer />}>
        {list => (
          <LocationFavouriteUI
            favouriteLocations={list}
            onAdd={intendedTag => navigate('addFavourite', { intendedTag })}
            onEdit={edit}
            onDelete={askToDelete}
          />
        )}
      </LoadedContent>
      <PopUpModal
        sheetRef={editSheet}
        keyboardBlurBehavior="restore"
        backgroundStyle={theme.style('bg-surface rounded-3xl')}
      >
        {selected && (
          <EditFavouriteContent
            key={selected.storedTag}
            favourite={selected}
            onClose={closeSheets}
            onMove={() => move(selected)}
            onDelete={() => askToDelete(selected)}
          />
        )}
      </PopUpModal>
      <DoubleActionModal
        doubleActionModalRef={deleteSheet}
        titleTextKey={texts.DeleteFavourite}
        titleArgs={[selected?.locationName ?? selected?.tag ?? '']}
        subtitleTextKey={texts.WellremoveitfromyourfavouritesYoucanadditagainifneeded}
        primaryButtonTextKey="Cancel"
        secondaryButtonTextKey={texts.Delete}
        onPrimaryAction={() => edit(selected)}
        onSecondaryAction={confirmDelete}
      />
    </>
  );
}
