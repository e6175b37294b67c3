/*
 * Lets the rider pick a kind for a place, type a name if the kind is 'Favourite', and save. The
 * parent owns the name: edits go up through onNameChange and come back as props, and the issue is
 * worked out anew on each render from that name and the tags already in use. The state kept here
 * only decides when an empty name is reported and which list of tags counts during a save.
 */
import { type ComponentType, useState } from 'react';
import { type TextInputProps, View } from 'react-native';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import type { LocationObject } from '@/app/session/places';
import { Button } from '@/design/button/Button';
import { FieldError } from '@/design/inputs/FieldError';
import { InputField } from '@/design/inputs/InputField';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import {
  FAVOURITE_TAG_NAME_MAX_LENGTH,
  getConflictingFavouriteTags,
  getFavouriteTagIssue,
  isFavouriteTagNameAtLimit,
} from '../../saved/favourite-tag-rules';
import { useSavedLocations } from '../../saved/use-saved-locations';
import type { FavouriteName } from '../favourite-location';
import { favouritesTexts as texts } from '../favourites-texts';
import { ChooseNameScreenContent } from './ChooseNameScreenContent';

/**
 * Keyed by the issues that getFavouriteTagIssue can return, so a new issue needs its text here.
 * The longest allowed length is passed to each translation, whether or not the text uses it.
 */
const issueTexts = {
  'tag-taken': texts.FavouriteKindTaken,
  'name-too-long': texts.FavouriteNameTooLong,
  'name-empty': texts.FavouriteNameEmpty,
  'name-taken': texts.FavouriteNameTaken,
};

interface ChooseNameScreenProps {
  location: LocationObject;
  name: FavouriteName;
  /** The stored tag of the place that is being changed; it may keep that. */
  editingTag?: string;
  /** A sheet needs its own kind of input to rise with the keyboard. */
  Input?: ComponentType<TextInputProps>;
  onNameChange(name: FavouriteName): void;
  onChangeLocationPress(): void;
  onConfirm(): Promise<unknown>;
}

/** Names a place: the last step of adding one, and the content of the edit sheet. */
export function ChooseNameScreen(props: ChooseNameScreenProps) {
  const { location, name, editingTag, Input, onNameChange, onChangeLocationPress, onConfirm } = props;
  const t = useTranslate();
  const theme = useTheme();
  const { isRunning, run } = useOneAtATime();
  // Stays true after the first press, so from then on an empty name is reported as soon as it
  // occurs.
  const [wasPressed, setWasPressed] = useState(false);
  // Until the saved places are there, the list counts as empty and adds no conflicts.
  const savedTags = (useSavedLocations() ?? []).map(({ tag }) => tag);
  // The list changes while a place is saved, and would make its own name look taken.
  const [tagsAtPress, setTagsAtPress] = useState<string[]>();
  // The tags frozen at the press win over the live ones. The tag being edited is passed along so
  // that a place does not conflict with itself.
  const existingTags = getConflictingFavouriteTags(tagsAtPress ?? savedTags, editingTag);

  const { tag, locationName: favouriteName = '' } = name;
  const issue = getFavouriteTagIssue(tag, favouriteName, existingTags);
  // An untouched empty name gives 'name-empty' as the issue but nothing to show, so Save stays
  // enabled. Pressing it sets wasPressed, and then the error appears and the button is disabled
  // until a valid name is typed. Other issues show at once.
  const shownIssue = issue === 'name-empty' && !wasPressed ? undefined : issue;

  // Shared by the button and the keyboard's done key. It tests issue and not shownIssue, because
  // an empty name is still hidden at the first press and must not be saved.
  const confirm = () => {
    setWasPressed(true);
    if (issue) return;
    // The first valid press fixes the list, and later presses keep that same one. It has to be set
    // before onConfirm runs, since saving is what changes the live list.
    setTagsAtPress(tagsAtPress ?? savedTags);
    run(onConfirm);
  };

  return (
    <View style={theme.style('gap-2')}>
      <ChooseNameScreenContent
        location={location}
        tag={tag}
        isEdit={!!editingTag}
        existingTags={existingTags}
        setTag={kind => onNameChange({ ...name, tag: kind })}
        onChangeLocationPress={onChangeLocationPress}
      />
      {tag === 'Favourite' && (
        <InputField
          Input={Input}
          testID="favourite-name"
          type="secondary"
          placeholder={t(texts.NameOfFavourite)}
          value={favouriteName}
          hasError={!!shownIssue}
          returnKeyType="done"
          onChangeText={typed => onNameChange({ tag, locationName: typed })}
          onSubmitEditing={confirm}
          suffix={
            isFavouriteTagNameAtLimit(favouriteName) && (
              <Text
                textWithoutTranslation={`${favouriteName.length}/${FAVOURITE_TAG_NAME_MAX_LENGTH}`}
                type="body-6"
                tone="muted"
              />
            )
          }
        />
      )}
      <FieldError
        error={shownIssue && { text: t(issueTexts[shownIssue], [FAVOURITE_TAG_NAME_MAX_LENGTH]) }}
      />
      <View style={theme.style('mt-3')}>
        <Button
          testID="favourites-save-button"
          eventName="favourites-confirm-button"
          textKey="Save"
          disabled={!!shownIssue}
          isLoading={isRunning}
          onPress={confirm}
        />
      </View>
    </View>
  );
}
