/*
 * Fills the sheet in which a saved place gets another name or kind, is sent to the map to be
 * moved, or is deleted. Only the name is handled here, as a draft that `saveFavourite` stores
 * under the same address. Closing, moving and deleting go to the parent as actions without a
 * favourite, since the parent knows which one is selected.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { SheetTextInput } from '@/design/inputs/SheetTextInput';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { LocationFavouriteDispatch } from '../favourite-actions';
import { type FavouriteLocation, type FavouriteName, saveFavourite } from '../favourite-location';
import { favouritesTexts } from '../favourites-texts';
import { ChooseNameScreen } from '../naming/ChooseNameScreen';

interface EditFavouriteContentProps {
  favourite: FavouriteLocation;
  lfDispatch: LocationFavouriteDispatch;
}

/** The edit sheet. After a failure it stays open with what was typed. */
export function EditFavouriteContent({ favourite, lfDispatch }: EditFavouriteContentProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { locationAddress, storedTag } = favourite;
  // The favourite is only the first value of the draft, and later props don't reach it. The parent
  // therefore gives this component a key made from the stored tag, which starts a new draft for
  // another favourite.
  const [name, setName] = useState<FavouriteName>(favourite);

  // The sheet belongs to the parent, so closing it is a request and not a change made here.
  const close = () => lfDispatch({ type: 'DISMISS_EDIT_MODAL' });
  const save = async () => {
    // Compares what the rider sees and not the stored tag: a home stored as "home" has the kind
    // Home on both sides and counts as unchanged.
    const isUnchanged = name.tag === favourite.tag && name.locationName === favourite.locationName;
    // An unchanged name closes the sheet without a request. Otherwise it closes only on true:
    // `saveFavourite` catches a failure, tells the rider and answers false. `storedTag` tells it
    // which saved place to replace.
    if (isUnchanged || (await saveFavourite(locationAddress, name, storedTag))) close();
  };

  return (
    <View testID="edit-favourite" style={[theme.style('px-5 pt-4 gap-2'), { paddingBottom: bottom }]}>
      <View style={theme.style('flex-row items-center pb-1')}>
        <Text
          textKey={favouritesTexts.EditFavourite}
          type="title-3"
          accessibilityRole="header"
          style={theme.style('flex-1')}
        />
        <Pressable
          testID="edit-favourite-close"
          eventName="edit-favourite-close"
          accessibilityRole="button"
          accessibilityLabel={t('Close')}
          hitSlop={8}
          onPress={close}
          style={theme.style('w-10 h-10 rounded-full items-center justify-center bg-fill')}
        >
          <LineIcon name="close" size={20} />
        </Pressable>
      </View>
      <ChooseNameScreen
        location={locationAddress}
        name={name}
        editingTag={storedTag}
        Input={SheetTextInput}
        onNameChange={setName}
        onChangeLocationPress={() => lfDispatch({ type: 'CHANGE_LOCATION' })}
        onConfirm={save}
      />
      <Button
        testID="edit-favourite-delete"
        type="clear"
        textKey={favouritesTexts.DeleteThisPlace}
        textColor={theme.danger}
        onPress={() => lfDispatch({ type: 'DELETE_FROM_EDIT_MODAL' })}
      />
    </View>
  );
}
