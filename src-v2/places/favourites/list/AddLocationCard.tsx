/*
 * Offers to add a home, a work place or another place, and reports the press through a single
 * callback. The `type` picks both the texts and the shape: "home" and "work" give a card with a
 * reason and a button, the other types a single row that can be pressed as a whole. What is added
 * is up to the parent, since the callback carries no argument.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { AddIcon, FavouriteTagIcon } from '../../saved/FavouriteTagIcon';
import { favouritesTexts as texts } from '../favourites-texts';

/**
 * The keys double as the `tag` of the icon, so they have to be tags that `FavouriteTagIcon`
 * accepts.
 */
const cards = {
  home: {
    title: texts.AddHome,
    reason: texts.Addinghomeaddresshelpsdyoutofindcommutesmoreeasily,
    button: texts.EnterHomeLocation,
  },
  work: {
    title: texts.AddWork,
    reason: texts.Addingyourworkaddressmakescommutingsimpler,
    button: texts.EnterWorkLocation,
  },
} as const;
/**
 * "work-collapsed" has the title of the work card but neither its reason nor its button.
 */
const rows = {
  'work-collapsed': { title: texts.AddWork, eventName: 'add-work-card-button' },
  other: { title: texts.AddAnotherPlace, eventName: 'add-other-card-button' },
};

const OUTLINE = 'rounded-2xl border border-dashed border-faint';

interface AddLocationCardProps {
  /**
   * Made from the keys of both tables, so a new row is accepted as soon as it is entered. A new
   * card also needs a place in the check on `type` below, or it would be looked up among the rows.
   */
  type: keyof typeof cards | keyof typeof rows;
  onAddFavouritePress(): void;
}

/** Invites the rider to save a place: as a card with a reason, or as one row. */
export function AddLocationCard({ type, onAddFavouritePress }: AddLocationCardProps) {
  const theme = useTheme();
  // The id sits on whatever takes the press: the whole row for "other", as
  // "add-location-card-other", but only the button for "home".
  const testID = `add-location-card-${type}`;
  // The check also narrows the type: inside it `type` is a key of `rows`, after it a key of
  // `cards`, so neither lookup can miss.
  if (type !== 'home' && type !== 'work') {
    return (
      <Pressable
        testID={testID}
        eventName={rows[type].eventName}
        accessibilityRole="button"
        onPress={onAddFavouritePress}
        style={theme.style(OUTLINE, 'flex-row items-center gap-3 h-15 px-4')}
      >
        <View style={theme.style('w-11 items-center')}>
          <AddIcon size={20} />
        </View>
        <Text textKey={rows[type].title} type="subhead-3" />
      </Pressable>
    );
  }
  const { title, reason, button } = cards[type];
  return (
    <View style={theme.style(OUTLINE, 'p-4 gap-4')}>
      <View style={theme.style('flex-row items-center gap-3')}>
        <View style={theme.style('w-11 h-11 rounded-full items-center justify-center bg-accent')}>
          <FavouriteTagIcon tag={type} size={22} color={theme.onAccent} />
        </View>
        <View style={theme.style('flex-1')}>
          <Text textKey={title} type="subhead-1" />
          <Text textKey={reason} type="body-subtext" />
        </View>
      </View>
      <Button
        testID={testID}
        eventName="add-location-card-button"
        textKey={button}
        prefix={<AddIcon size={18} color={theme.onPrimary} />}
        onPress={onAddFavouritePress}
      />
    </View>
  );
}
